"""The things of the game. Each function builds one model; add a new file here and make.py finds it."""
