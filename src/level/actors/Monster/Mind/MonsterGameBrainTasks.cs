namespace Noxel.Monster;

/// <summary>What it does over several frames.</summary>
public sealed partial class MonsterGameBrain
{
    private Status AttackAction()
    {
        if (_monster.PlayerAttacked)
        {
            _monster.CriticalHit();
            State = MonsterState.ATTACKED;
            return Status.Success;
        }
        if (State == MonsterState.ATTACKED) return Status.Success;
        if (State != MonsterState.ATTACKING)
        {
            _monster.PrepareHitPlayer();
            State = MonsterState.ATTACKING;
            return Status.Continue;
        }
        if (_monster.Attacking) return Status.Continue;
        // The blow never came; it hunts on.
        State = MonsterState.CHASING_PLAYER;
        return Status.Failure;
    }

    private Status PlayStunnedAnimation()
    {
        if (!_monster.Stunned || Clock.Time > _monster.StunStartTime + _monster.StunDuration)
        {
            _monster.ReleaseMonsterFromStun();
            return Status.Success;
        }
        if (State == MonsterState.STUNNED) return Status.Continue;
        _monster.Stun();
        State = MonsterState.STUNNED;
        return Status.Continue;
    }

    private Status PlayLockedAnimation()
    {
        if (!IsLocked())
        {
            _monster.ReleaseLocked();
            return Status.Success;
        }
        if (State == MonsterState.LOCKED) return Status.Continue;
        _monster.Lock();
        State = MonsterState.LOCKED;
        return Status.Continue;
    }

    private Status ChasePlayer()
    {
        if (!IsPlayerSpotted() || IsLocked() || _monster.CanAttack() || IsStunned()) return Status.Failure;
        _monster.Chase();
        if (State != MonsterState.CHASING_PLAYER) State = MonsterState.CHASING_PLAYER;
        return Status.Continue;
    }

    private Status MoveToSafePlacePosition()
    {
        if (IsPlayerSpotted() || _safePlaceWorldService.CurrentSafePlace?.MonsterInteractPosition is not { } place) return Status.Failure;
        if (State != MonsterState.SEARCH_SAFE_PLACE)
        {
            _monster.Move(place.Coords);
            State = MonsterState.SEARCH_SAFE_PLACE;
            _headway.Begin(_monster.Transform.Position);
            return Status.Continue;
        }
        if (_monster.ReachedDestination()) return _monster.IsNear(place.Coords, Reach) ? Status.Success : Status.Failure;
        return _headway.IsStuck(_monster.Transform.Position) ? Status.Failure : Status.Continue;
    }

    private void PrepareMoveToLastPlayerPosition()
    {
        _monster.MoveToLastPlayerPosition();
        _headway.Begin(_monster.Transform.Position);
    }

    private Status PursuitPlayer()
    {
        if (IsPlayerSpotted())
        {
            EndPursuit();
            State = MonsterState.CHASING_PLAYER;
            _root!.Reset();
            return Status.Failure;
        }
        if (IsFootstepsHeared())
        {
            EndPursuit();
            return Status.Failure;
        }
        if (_monster.ReachedDestination()) return Status.Success;
        if (State == MonsterState.PURSUE && !_headway.IsStuck(_monster.Transform.Position)) return Status.Continue;
        EndPursuit();
        return Status.Failure;
    }

    private void EndPursuit()
    {
        _monster.StopMoving();
        State = MonsterState.NONE;
    }

    private void ListenFirst()
    {
        if (State is not (MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE)) _monster.Listen();
    }

    private void PrepareMoveToFootStepPosition()
    {
        ListenFirst();
        _timeHeardFootstep = Clock.RealTime;
        _monster.MoveToFootStepPosition();
        _headway.Begin(_monster.Transform.Position);
    }

    private void PrepareMoveToHearedPosition()
    {
        ListenFirst();
        _monster.MoveToHeardPosition();
        _timeHeardFootstep = Clock.RealTime;
        _headway.Begin(_monster.Transform.Position);
    }

    private void PreparePatrolPath()
    {
        if (_waypointService.GetRandomWaypoint(_monster) is { } waypoint) _monster.MoveToWaypoint(waypoint);
        _headway.Begin(_monster.Transform.Position);
    }

    private Status MoveOnPath(MonsterState state, Action? failureCallback = null)
    {
        if (CanInterruptAction(state) || !_monster.IsPlayerAlive() || _headway.IsStuck(_monster.Transform.Position))
        {
            _monster.StopMovingToWaypoint();
            failureCallback?.Invoke();
            return Status.Failure;
        }
        if (_monster.CurrentWaypoint is { } waypoint && _monster.ReachedDestination())
        {
            TryInteractWithWaypoint(waypoint);
            _monster.StopMovingToWaypoint();
            return Status.Success;
        }
        State = state;
        return Status.Continue;
    }

    private void TryInteractWithWaypoint(WaypointController waypoint)
    {
        if (!_monster.IsNear(waypoint.Transform.Position, Reach)) return;
        if (waypoint.InteractObject is { } thing && thing.CanAiInteract()) thing.AiInteract(_monster.Position);
    }

    /// <summary>Nothing interrupts it.</summary>
    private Status SetTrapInPoint()
    {
        if (State == MonsterState.FINISH_CHARGING_TRAP) return Status.Continue;
        if (State == MonsterState.TRAP_CHARGED) return Status.Success;
        if (_settingTrapStartTime > 0 && Clock.Time >= _settingTrapStartTime + SETTING_TRAP_DURATION)
        {
            _createService.CreateObjectByWorldType(
                WorldObjectType.MONSTER_TRAP, _monster.Position, _world.Require().InteractGameObjectsContainer).Done();
            _settingTrapStartTime = 0;
            _currentState = MonsterState.FINISH_CHARGING_TRAP;
            _monster.SetTrapCharged().Done(() =>
            {
                // A new day may have begun.
                if (State == MonsterState.FINISH_CHARGING_TRAP) State = MonsterState.TRAP_CHARGED;
            });
            return Status.Continue;
        }
        if (State == MonsterState.CHARGING_TRAP) return Status.Continue;
        _monster.SetTrap();
        State = MonsterState.CHARGING_TRAP;
        return Status.Continue;
    }

    private bool RemoveInstallTrapFlagAtNearWaypoint()
    {
        if (_waypointService.FindNearestWaypointToPosition(_monster.Transform.Position) is not { } waypoint) return false;
        waypoint.InstallTrapEnabled = false;
        return true;
    }

    private Status SearchInArea()
    {
        if (NoizeHeared() || IsPlayerSpotted() || IsFootstepsHeared() || State == MonsterState.PURSUE || CanSearchSafePlace() || IsStunned())
        {
            _monster.RestrictViewAngle();
            return Status.Failure;
        }
        if (Clock.RealTime >= _patrolStartTime + SEARCH_IN_AREA_DURATION)
        {
            _patrolStartTime = 0;
            _monster.StopMovingToWaypoint();
            _monster.RestrictViewAngle();
            return Status.Success;
        }
        if (State == MonsterState.IDLE)
        {
            _monster.ExtendViewAngle();
            return Status.Continue;
        }
        _monster.Idle();
        State = MonsterState.IDLE;
        return Status.Continue;
    }
}
