namespace GameServer;

/// <summary>What the game's data may hold: every element with its attributes, and the words that they may use.</summary>
internal static class DataSchema
{
    /// <summary>
    /// A line names a file (or *), an element and its attributes as name:kind; "!" marks those that must be there.
    /// A kind is a word list below, a set of ids that <see cref="DataCheck"/> gathers, or a plain type.
    /// </summary>
    public const string Elements = """
        * condition type:condition!
        * param name:text! value:text!
        * award type:award! value:text! awardId:text!
        levelSettings game defaultLevel:level! firstRunLevel:level! playerLivesCount:whole! playerBonusLivesCount:whole!
        levelSettings level id:level! options:option* locked:option* persistentScenario:flag description:#key!
        levelSettings monster speed:number! rotateSpeed:whole! attackDistance:whole! viewAngle:whole! viewDistance:whole! trap:whole hearingPlayer:whole hearingObject:whole stunDuration:whole heartbeatDistance:whole enabled:flag visionEnabled:flag
        player player speed:number! crouchFactor:number! height:number! crouchHeight:number! noize:number! crouchNoize:number! vision:whole!
        craft craft
        craft craftItem id:text! prefabId:prefab!
        craft ingredient id:tool! container:text! sound:resource!
        gameAdvices advice
        gameAdvices tool toolType:toolType!
        gameAdvices object objectType:objectType! objectId:text
        gameAdvices state objectState:state!
        gameAdvices hint defaultTooltip:key deafultMessage:key refusal:key
        gameAdvices override
        gameAdvices hintMessage message:key tooltip:key
        suggest suggest
        suggest objectSuggest id:text! message:#key!
        vip vip productId:product! duration:whole!
        bonusLife bonusLife id:text! price:whole!
        rating rating defaultBonus:whole! meanTime:whole! dieBonus:whole!
        rating questBonus id:whole! value:whole!
        rating levelFactor id:whole! value:number!
        rating optionsBonus id:whole! value:whole!
        shop shop
        shop shopCategory name:text!
        shop shopItem id:text! type:itemType! price:whole! icon:packed! name:#key! description:#key! descriptionLock:#key detailedDescription:flag
        shop visibility
        shop availability
        christmasChallenge christmasChallenge
        christmasChallenge level id:whole! progress:whole! iconPath:packed! rewardIcon:packed! title:key! description:key!
        room roomDecor
        room decor decorId:decor! container:text! type:decorType! resource:packed!
        tips tips
        tips tip id:key! duration:number!
        stun stuns
        stun stun id:text! duration:whole!
        stateObject stateObjects
        stateObject stateObject id:text! defaultState:state!
        stateObject transaction from:state! to:state! type:transition!
        tutorial tutorials
        tutorial tutorial id:text! version:whole!
        tutorial tutorialStep id:text! statStep:text! resumable:flag
        tutorial tutorialAction type:tutorialAction!
        tutorial tutorialCondition type:tutorialCondition!
        tutorial tutorialCustomHandler type:tutorialHandler!
        tutorial attributes start:text! text:#key
        socialLink links
        socialLink link id:text! iconPath:resource! hyperlink:text!
        billingProducts billingProducts
        billingProducts billingProduct id:text! productType:productType! storeProductId:soldProduct!
        buttonsPacks buttonsPacks
        buttonsPacks buttonsPack id:text! productId:product! count:whole! icon:packed! bonusPercent:text bonus:whole
        ad ads
        ad ad id:text! adRewardType:adReward! cooldown:whole money:whole
        sessionAd sessionAds
        sessionAd adLevel id:level! enabled:flag! cooldown:whole!
        dailyGift dailyGifts
        dailyGift dailyGift id:whole! iconPath:packed! description:text
        boosts boosts
        boosts boost id:text! handler:boostHandler!
        quests quests
        quests quest id:quest! main:flag title:key! message:key difficulty:level!
        quests questStep targetId:text! state:state!
        suggestRules rules
        suggestRules suggestRules id:text!
        suggestRules suggestStep type:suggest! toolType:toolType toolId:tool objectId:text useObjectId:text state:state pathPosition:point arrowOffset:point hint:key!
        objectPrefab objectPrefabs
        objectPrefab prefab id:text! path:resource!
        spawnScenario spawnScenarios
        spawnScenario spawnScenario id:text!
        spawnScenario gameSection
        spawnScenario iterationSection
        spawnScenario spawnDescriptor prefabId:prefab! container:text tag:text instanceName:text count:whole
        """;

    /// <summary>Each line names a kind and its words. Options and quests keep the game's order, since results refer to them by number.</summary>
    public const string Words = """
        level practice easy normal hard extreme nightmare
        option oneLife trapKills cantStunMonster monsterCanHearDoors additionalDoorLock spawnMoveDetector
        quest darkBook pump runes glove mainDoor
        award decor skin wallpaper christmasTreeLevel money
        itemType skin decor boost
        decorType wallpaper furniture
        adReward unlock money
        productType consumable nonconsumable subscription
        boostHandler tool modification shop
        suggest findTool useTool object flashlight
        transition common bell ratDishFilled ratDied craft distance
        platform android ios windows
        state none on off normal dropped open close broken openInward openOut connected fire onFire pulled beltNotSet beltInstalled wireBroken wireFixed LACK blocked unlock needPage any needElectricity tracking crafting fixed florFixed floorBroken sounding scaring moved needingTool toolApplied interacted done firstLevel secondLevel thirdLevel fourthLevel fifthLevel sixthLevel unActive
        toolType NONE key lightBall flashlight slingshotIngredient weapon padlockKey hammer nailPuller handSaw pliers handle pinCode glove pipe lighter valve fireiron skull electricalTape belt fuse teddy rabbit monkey flask screwdriver pageBook doorLock trapIngredient trapTool ratFood ratDish coin monsterStunGunIngredient board darkBook christmasBall playerTrapTool
        objectType PLAYER MONSTER DOOR PLAYER_TRAP MOVING_BOARD CUPBOARD TOOL STAIRS DROPPING_ANIMATION_OBJECT FLASHLIGHT WAYPOINT LAMP LOCKER CRAFTING_OBJECT CALENDAR BELL LATCH BULLET WEAPON AMMO_BOX BOARD MIRROR LOCK CHAIN ESCAPE_DOOR SHELF BED HIDE_AREA FIREPLACE CELL COFFIN PUMP FUSE_BOX WATER LATTICE LEVER DARK_BOOK VALVE TOOL_DOOR_LOCK DOOR_LOCK DARK_PLACE SWITCH TRAP_TOOL MONSTER_TRAP RAT RAT_DISH OFF_MESH DROPPING_OBJECT SOUND_TRIGGER PIN_CODE_LOCKER PIN_CODE TRIGGER_ANIMATION_OBJECT SECURITY_CAMERA_SCREEN CANDLE RUNE SPAWN GROUND_TOOL LOCKER_LIBRA TRACKING_HEAD SINGLE_AMMO RAMSHACKLE_FLOOR FLOOR_REPAIRING_BOARD JUMPING_CLOWN PEDESTAL_COFFIN FRIDGE BASE_HANDLE METAL_GRID NOTE RITUAL_DARK_BOOK NEWSPAPER MULTI_PAGE_DAIRY BUTTONS WALLPAPER DECOR CHRISTMAS_TREE CHRISTMAS_BALL STORM TRIGGER PLAYER_OBSTACLE BARRIER PLAYER_TRAP_TOOL
        tutorialAction uiArrow overlay uiMessage playAnimation activeUiElement uiEnabled changePlayerMode redrawMenu clearGesture stopMonster select materialSelect worldArrow lookAt freeze closeDoor mutePlayer adviceEnabled muteMonster monsterEnabled changeBrain monsterMoveToPoint playSound playCutscene playerAnimation monsterVisit monsterShow
        tutorialCondition uiClick uiClickComponent uiClickOrWait selectObject playerMode swipe waitTime position monsterReached cutscenePlayed playerAlign lesson awake
        tutorialHandler onDoorButtonClick onTakePliersButtonClick onEnterCupboard
        """;

    /// <summary>The types of conditions with their parameters; "," after a kind allows several values.</summary>
    public const string Conditions = """
        levelOption option:option! enabled:flag!
        levelDifficulty difficulty:level,!
        tutorial enabled:flag!
        questComplete type:quest! complete:flag!
        escapeDoor blockedByTool:flag!
        christmas
        notChristmas
        christmasChallengeNotComplete
        notProduction
        decor hasDecorId:decor!
        excludedDecor excludedDecor0:decor!
        includedDecor includedDecor0:decor!
        monsterSkin skin:skin!
        inventory hasInventoryId:item!
        levelCompleted difficulty:level!
        feature difficulty:feature,!
        platform deniedPlatforms:platform,!
        """;

    /// <summary>The lines of a table, split into words.</summary>
    public static IEnumerable<string[]> Rows(string table) => table.Split('\n', StringSplitOptions.TrimEntries).Select(line => line.Split(' '));

    /// <summary>The words of one kind, in their order.</summary>
    public static string[] WordsOf(string kind) => Rows(Words).First(row => row[0] == kind)[1..];
}
