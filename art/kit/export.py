"""Writes objects to a .glb that the game reads: names, tree, extras, lamps, both texture coordinates and tints, but no pictures."""
import bpy


def export(path, roots, clips=False):
    """Exports the roots with all below them. clips: one clip for each animation track, named like it."""
    bpy.ops.object.select_all(action='DESELECT')
    for root in roots:
        for thing in [root, *root.children_recursive]:
            thing.select_set(True)
    plain = {}
    for material in bpy.data.materials:                      # export only the materials' names: the textures are shared files
        if material.use_nodes:
            for link in list(material.node_tree.links):
                if link.to_node.type == 'BSDF_PRINCIPLED':
                    plain.setdefault(material, []).append((link.from_socket, link.to_socket))
                    material.node_tree.links.remove(link)
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', use_selection=True, export_extras=True, export_yup=True,
                              export_lights=True, export_image_format='NONE', export_animations=clips, export_nla_strips=clips, export_frame_range=False)
    for material, links in plain.items():
        for source, target in links:
            material.node_tree.links.new(source, target)
