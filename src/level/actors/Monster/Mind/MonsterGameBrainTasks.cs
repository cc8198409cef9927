namespace Noxel.Monster;

/// <summary>The monster's tasks that take several frames.</summary>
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
        // The blow was broken off; the monster hunts on.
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
        _suspected = null;
        if (State != MonsterState.CHASING_PLAYER) State = MonsterState.CHASING_PLAYER;
        return IsLedRound() ? Status.Success : Status.Continue;
    }

    /// <summary>True if the player has led the monster round in a circle. The next tick of the tree then begins with the way back.</summary>
    private bool IsLedRound()
    {
        _roundTrip.Follow(_monster.Transform.Position);
        if (_roundTrip.Closed) _root!.Reset();
        return _roundTrip.Closed;
    }

    private void TurnBack()
    {
        _headway.Begin(_monster.Transform.Position);
        State = MonsterState.CHASING_PLAYER;
    }

    /// <summary>The player has led the monster round a table and expects it behind him: it comes from the other side.</summary>
    private Status CutOff()
    {
        var at = _monster.Transform.Position;
        if (IsPlayerSpotted() && (_monster.CanAttack() || _roundTrip.Turned && _monster.SeesAhead())) return HuntAtOnce();
        if (!_safePlaceWorldService.IsPlayerInSafePlace() && !_headway.IsStuck(at) && _roundTrip.Next(at) is { } step)
        {
            if (_monster.Destination != step) _monster.Move(step);
            return Status.Continue;
        }
        _roundTrip.Forget();
        _monster.StopMoving();
        State = MonsterState.NONE;
        SearchAroundLead();
        return Status.Success;
    }

    /// <summary>The monster has seen the player. The chase begins at once, so that it has a lead even if he is out of sight again in the next frame.</summary>
    private Status HuntAtOnce()
    {
        _monster.StopMovingToWaypoint();
        _monster.StopInvestigateNoize();
        _monster.Chase();
        (_suspected, _searches) = (null, 0);
        if (_roundTrip.Closed) _roundTrip.Forget();
        State = MonsterState.CHASING_PLAYER;
        _root!.Reset();
        return Status.Failure;
    }

    private void BeginSearch()
    {
        (_searched, _suspected) = (_suspected ?? _safePlaceWorldService.CurrentSafePlace, null);
        if (State == MonsterState.CHASING_PLAYER) State = MonsterState.SEARCH_SAFE_PLACE;
        else if (State is not (MonsterState.INVESTIGATING_NOIZE or MonsterState.PATROLLING)) State = MonsterState.HEARD_FOOTSTEP;
        if (_searched?.MonsterInteractPosition is { } door) _monster.MoveToDoor(door.Coords);
        _headway.Begin(_monster.Transform.Position);
    }

    private Status MoveToHidingPlace()
    {
        if (IsPlayerSpotted()) return HuntAtOnce();
        if (_searched?.MonsterInteractPosition is not { } door || State == MonsterState.SEARCH_SAFE_PLACE && _searched.IsEmpty()) return Status.Failure;
        if (!_monster.ReachedDestination() && !_headway.IsStuck(_monster.Transform.Position)) return Status.Continue;
        return _monster.IsNear(door.Coords, Reach) ? Status.Success : Status.Failure;
    }

    private void Scratch()
    {
        _monster.Idle();
        _voice.Scratch();
        (_opensAt, _slipsOut) = (Clock.Time + ScratchTime, false);
        _occupied = !_searched!.IsEmpty();
    }

    /// <summary>The player hears the monster's nails before it opens his hiding place. If he slips out then, he can run before it has turned round.</summary>
    private Status OpenHidingPlace()
    {
        if (_occupied && _searched!.IsEmpty()) (_occupied, _slipsOut, _opensAt) = (false, true, Clock.Time + Surprise);
        if (!_slipsOut && IsPlayerSpotted()) return HuntAtOnce();
        _monster.Rotate(_slipsOut ? _safePlaceWorldService.Player.Transform.Position : _searched!.EnterPosition!.Coords);
        if (Clock.Time < _opensAt) return Status.Continue;
        if (_slipsOut)
        {
            _monster.Startle();
            return IsPlayerSpotted() ? HuntAtOnce() : Status.Success;
        }
        // On its rounds the monster often just scratches and walks on.
        if (!_occupied || State == MonsterState.PATROLLING && Rng.Below(100) >= OpensHidingPlaces) return Status.Success;
        _searched!.AiInteract(_monster.Position);
        _monster.Grab();
        State = MonsterState.CHASING_PLAYER;
        return Status.Success;
    }

    private void BeginPursuit()
    {
        _trailSince = Clock.Time;
        _monster.StopInvestigateNoize();
        _monster.MoveToLastPlayerPosition();
        _headway.Begin(_monster.Transform.Position);
        State = MonsterState.PURSUE;
    }

    /// <summary>The monster runs to where it last saw the player, and on as long as it hears him.</summary>
    private Status PursuitPlayer()
    {
        if (IsPlayerSpotted()) return HuntAtOnce();
        if (!_safePlaceWorldService.IsPlayerInSafePlace() && Clock.Time < _trailSince + GuessTime) _monster.GuessWay();
        else if (IsFootstepsHeared()) _monster.MoveToFootStepPosition();
        if (IsLedRound()) return Status.Success;
        if (IsTired()) return GiveUp();
        if (!_monster.ReachedDestination() && !_headway.IsStuck(_monster.Transform.Position)) return Status.Continue;
        _monster.StopMoving();
        State = MonsterState.NONE;
        SearchAroundLead();
        return Status.Success;
    }

    private void BeginTrail()
    {
        if (State is not (MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE or MonsterState.SEARCHING)) _monster.Listen();
        (_trailSince, _followsSteps) = (Clock.Time, false);
        if (Clock.Time < _suspiciousUntil) GoAfterSteps();
        _headway.Begin(_monster.Transform.Position);
        State = MonsterState.HEARD_FOOTSTEP;
    }

    /// <summary>While the monster listens, a player who stands still makes it give up, the first time. One who walks on makes it follow.</summary>
    private Status FollowSteps()
    {
        if (IsPlayerSpotted()) return HuntAtOnce();
        if (_monster.Listens)
        {
            _headway.Begin(_monster.Transform.Position);
            return Status.Continue;
        }
        if (IsFootstepsHeared()) GoAfterSteps();
        else if (IsNewNoizeHeared()) return Status.Failure;
        if (!_followsSteps) _suspiciousUntil = Clock.Time + Suspicion;
        if (!_followsSteps || IsTired()) return GiveUp();
        if (!_monster.ReachedDestination() && !_headway.IsStuck(_monster.Transform.Position)) return Status.Continue;
        SearchAroundLead();
        return Status.Success;
    }

    private void GoAfterSteps()
    {
        _followsSteps = _monster.Hunts = true;
        _monster.MoveToFootStepPosition();
    }

    private bool IsTired() => Clock.Time > _trailSince + TrailTime;

    /// <summary>Sends the monster back to its rounds. After a long trail it ignores steps for a while.</summary>
    private Status GiveUp()
    {
        _monster.Idle();
        _monster.StopInvestigateNoize();
        if (IsTired()) _wearyUntil = Clock.Time + Weariness;
        State = MonsterState.IDLE;
        return Status.Success;
    }

    /// <summary>If the monster has followed the player closely to the door of a hiding place, it searches that first, and then the surroundings.</summary>
    private void SearchAroundLead()
    {
        if (_monster.Lead is not { } lead) return;
        if (State == MonsterState.INVESTIGATING_NOIZE || Clock.Time < _monster.LeadTime + HotTrail) _suspected = _waypointService.FindHidingPlace(lead)?.InteractObject as SafePlaceController;
        (_searchAround, _searches) = (lead, Searches);
    }

    private void PrepareMoveToHearedPosition()
    {
        if (State is not (MonsterState.HEARD_FOOTSTEP or MonsterState.INVESTIGATING_NOIZE)) _monster.Listen();
        _monster.MoveToHeardPosition();
        _headway.Begin(_monster.Transform.Position);
        State = MonsterState.INVESTIGATING_NOIZE;
    }

    private Status InvestigateNoize()
    {
        if (IsPlayerSpotted()) return HuntAtOnce();
        if (IsFootstepsHeared())
        {
            _monster.StopInvestigateNoize();
            return Status.Failure;
        }
        if (IsNewNoizeHeared()) _monster.MoveToHeardPosition();
        if (_monster.Listens) _headway.Begin(_monster.Transform.Position);
        if (!_monster.ReachedDestination() && !_headway.IsStuck(_monster.Transform.Position)) return Status.Continue;
        _monster.StopInvestigateNoize();
        SearchAroundLead();
        return Status.Success;
    }

    private void PrepareSearch()
    {
        _searches--;
        if (_waypointService.GetWaypointNear(_searchAround, _monster) is { } waypoint) _monster.MoveToWaypoint(waypoint);
        _headway.Begin(_monster.Transform.Position);
    }

    private void PreparePatrolPath()
    {
        var player = _world.Require().Player?.Transform.Position ?? default;
        if (_suspense.Wish == SuspenseWish.STAY_HOME && _monster.Home is { } bed && !_monster.IsNear(bed, Reach)) _monster.Move(bed);
        else if (_waypointService.ChooseRound(_monster, player, _suspense.Wish) is { } waypoint) _monster.MoveToWaypoint(waypoint);
        _headway.Begin(_monster.Transform.Position);
    }

    /// <summary>Walks on until the monster arrives, or sees or hears something.</summary>
    private Status MoveOnPath(MonsterState state)
    {
        if (IsPlayerSpotted()) return HuntAtOnce();
        if (NoizeHeared() || IsFootstepsHeared() || !_monster.IsPlayerAlive() || _headway.IsStuck(_monster.Transform.Position))
        {
            _monster.StopMovingToWaypoint();
            return Status.Failure;
        }
        if (_monster.ReachedDestination())
        {
            if (state == MonsterState.PATROLLING && _monster.CurrentWaypoint is { } waypoint) TryInteractWithWaypoint(waypoint);
            _monster.StopMovingToWaypoint();
            return Status.Success;
        }
        State = state;
        return Status.Continue;
    }

    private void TryInteractWithWaypoint(WaypointController waypoint)
    {
        if (!_monster.IsNear(waypoint.Transform.Position, Reach)) return;
        if (waypoint.InteractObject is SafePlaceController place) _suspected = place;
        else if (waypoint.InteractObject is { } thing && thing.CanAiInteract()) thing.AiInteract(_monster.Position);
    }

    /// <summary>Nothing that the monster sees or hears keeps it from finishing the trap.</summary>
    private Status SetTrapInPoint()
    {
        if (State == MonsterState.FINISH_CHARGING_TRAP) return Status.Continue;
        if (State == MonsterState.TRAP_CHARGED) return Status.Success;
        if (_settingTrapStartTime > 0 && Clock.Time >= _settingTrapStartTime + SettingTrapDuration)
        {
            _createService.CreateObjectByWorldType(
                WorldObjectType.MONSTER_TRAP, _monster.Position, _world.Require().InteractGameObjectsContainer).Done();
            _settingTrapStartTime = 0;
            _currentState = MonsterState.FINISH_CHARGING_TRAP;
            _monster.SetTrapCharged().Done(() =>
            {
                // Meanwhile a new day may have begun, with another state.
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
        if (WaypointHere is not { } waypoint) return false;
        waypoint.InstallTrapEnabled = false;
        return true;
    }

    /// <summary>The monster stands and looks all around. A player behind it is seen and hunted as well.</summary>
    private Status SearchInArea()
    {
        if (IsPlayerSpotted())
        {
            _monster.Startle();
            return HuntAtOnce();
        }
        if (NoizeHeared() || IsFootstepsHeared())
        {
            _monster.RestrictViewAngle();
            return Status.Failure;
        }
        if (Clock.Time >= _patrolStartTime + SearchInAreaDuration)
        {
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
