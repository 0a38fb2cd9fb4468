/*
 * Builds a Redux slice that stores each record once under its id and lists the ids in groups.
 * Creators and their cases are declared together, and an action's type and id lead it to one
 * entity, one group or the global part. The group cases keep the holder counts of groups and
 * records in step, which decides when either is dropped. The selectors remember the last list
 * built for a group and compare object identities, so they rely on the reducers replacing whatever
 * changes and leaving the rest alone.
 */
import { type Action, type ActionReducerMapBuilder, type Reducer, createReducer } from '@reduxjs/toolkit';

type GroupId = string;
type EntityId = string | number;

export type SortBy<Entity> = { by: keyof Entity & string; direction: 'ascending' | 'descending' };

/**
 * A new group starts with no holders and isn't dropped for that: only an `unref` that takes the
 * last hold, or a reset, removes it.
 */
type GroupEntry<Entity, Group> = {
  /** Its holders; a group that loses the last one is dropped. */
  refCount: number;
  /**
   * The ids stand in the order in which they were placed; `sortBy` affects only what
   * `selectEntities` returns.
   */
  data: Group & { entities: EntityId[]; sortBy?: SortBy<Entity> };
};

export type GroupSliceState<Entity, Group, Global> = {
  /** `refCount` is the sum of the holders of the groups that list the entity. */
  entities: Record<EntityId, { refCount: number; data: Entity }>;
  groups: Record<GroupId, GroupEntry<Entity, Group>>;
  global: Global;
  /** How often all groups were dropped: a hold taken before is void. */
  resets: number;
};

/**
 * An action typed `never` lets reducers with different payload types fit the same record.
 */
type Reducers<State> = Record<string, (state: State, action: never) => State | void>;
/**
 * A reducer that declares no action infers `unknown`, which has no payload, and so ends up as
 * `void`.
 */
type PayloadOf<CaseReducer> = CaseReducer extends (state: never, action: infer A) => unknown
  ? A extends { payload: infer Payload }
    ? Payload
    : void
  : void;
/**
 * The brackets keep a union payload from being split into its members. `void` gives no argument,
 * `number | undefined` an optional one and `number` a required one.
 */
type Arguments<Payload> = [Payload] extends [void] ? [] : undefined extends Payload ? [payload?: Payload] : [payload: Payload];

type Creator<Args extends unknown[], Created extends Action> = ((...args: Args) => Created) & {
  type: string;
  match: (action: Action) => action is Created;
};
type EntityAction<Payload> = { type: string; entityId: EntityId; payload: Payload };
type GroupAction<Payload> = { type: string; groupId: GroupId; payload: Payload };
type GlobalAction<Payload> = { type: string; payload: Payload };

type EntityCreators<R> = { [Key in keyof R]: Creator<[id: EntityId, ...Arguments<PayloadOf<R[Key]>>], EntityAction<PayloadOf<R[Key]>>> };
type GroupCreators<R> = { [Key in keyof R]: Creator<[id: GroupId, ...Arguments<PayloadOf<R[Key]>>], GroupAction<PayloadOf<R[Key]>>> };
type GlobalCreators<R> = { [Key in keyof R]: Creator<Arguments<PayloadOf<R[Key]>>, GlobalAction<PayloadOf<R[Key]>>> };

type BuiltInGroupCreators<Entity, Group> = {
  createIfNotExists: Creator<[GroupId, { state: Group; sortBy?: SortBy<Entity> }], GroupAction<{ state: Group; sortBy?: SortBy<Entity> }>>;
  ref: Creator<[GroupId], GroupAction<void>>;
  unref: Creator<[GroupId], GroupAction<void>>;
  addOne: Creator<[GroupId, Entity], GroupAction<Entity>>;
  addMany: Creator<[GroupId, readonly Entity[]], GroupAction<readonly Entity[]>>;
  addOneAtStart: Creator<[GroupId, Entity], GroupAction<Entity>>;
  addManyAtStart: Creator<[GroupId, readonly Entity[]], GroupAction<readonly Entity[]>>;
  replaceAll: Creator<[GroupId, readonly Entity[]], GroupAction<readonly Entity[]>>;
  removeOne: Creator<[GroupId, EntityId], GroupAction<EntityId>>;
};
type BuiltInGlobalCreators = { resetGroups: Creator<[], GlobalAction<void>>; resetGlobalState: Creator<[], GlobalAction<void>> };

export type GroupSlice<Name extends string, Entity, Group, Global, EntityReducers, GroupReducers, GlobalReducers> = {
  name: Name;
  reducer: Reducer<GroupSliceState<Entity, Group, Global>>;
  /** Drops everything, and voids the holds taken before. */
  empty: (state: GroupSliceState<Entity, Group, Global>) => GroupSliceState<Entity, Group, Global>;
  actions: {
    entity: EntityCreators<EntityReducers>;
    group: GroupCreators<GroupReducers> & BuiltInGroupCreators<Entity, Group>;
    global: GlobalCreators<GlobalReducers> & BuiltInGlobalCreators;
  };
  selectors: ReturnType<typeof createSelectors<Entity, Group, Global>>;
};

type Configuration<Name, Entity, Group, Global, EntityReducers, GroupReducers, GlobalReducers> = {
  name: Name;
  initialGlobalState: Global;
  /** One with an empty body declares a trigger for a workflow. */
  reducers: {
    /**
     * The intersection keeps the exact keys and payloads for the creators, while `Reducers` gives
     * the state parameter its type.
     */
    entity?: EntityReducers & Reducers<Entity>;
    group?: GroupReducers & Reducers<Group>;
    global?: GlobalReducers & Reducers<Global>;
  };
  /** For actions of other slices: runs on every entity, and picks those it concerns. Called when the first action comes. */
  extraReducers?: { entity: (builder: ActionReducerMapBuilder<Entity>) => void };
};

/**
 * A slice that keeps records once and lists them in groups, which live as long as somebody holds them:
 * `createGroupSlice<Post, { hasMore: boolean }>('id')({ name: 'posts', … })`.
 */
export function createGroupSlice<Entity extends object, Group extends object = {}>(idField: keyof Entity & string) {
  const getId = (entity: Entity) => entity[idField] as EntityId;

  // A second call, because TypeScript can't infer some type arguments while others are written
  // out: the caller names the entity and group types, and the rest follow from the configuration.
  return function build<
    const Name extends string,
    Global,
    EntityReducers extends Reducers<Entity> = {},
    GroupReducers extends Reducers<Group> = {},
    GlobalReducers extends Reducers<Global> = {},
  >({
    name,
    initialGlobalState,
    reducers,
    extraReducers,
  }: Configuration<Name, Entity, Group, Global, EntityReducers, GroupReducers, GlobalReducers>): GroupSlice<
    Name,
    Entity,
    Group,
    Global,
    EntityReducers,
    GroupReducers,
    GlobalReducers
  > {
    type State = GroupSliceState<Entity, Group, Global>;
    type AnyAction = { type: string; entityId: EntityId; groupId: GroupId; payload: never };
    const initialState: State = { entities: {}, groups: {}, global: initialGlobalState, resets: 0 };
    // Maps full action types to their cases. `declare` fills it, so all declarations have to come
    // before `reduceOwn` is created from it.
    const cases: Record<string, (state: State, action: AnyAction) => void> = {};

    const declare = <Families extends object>(
      family: 'entity' | 'group' | 'global',
      declared: Record<string, unknown>,
      reduce: (state: State, action: AnyAction, key: string) => void,
    ): Families =>
      Object.fromEntries(
        Object.keys(declared).map((key) => {
          const type = `${name}/${family}/${key}`;
          cases[type] = (state, action) => reduce(state, action, key);
          // In a slice named `posts`, `voted('z', 1)` gives the type `posts/entity/voted` with
          // `entityId: 'z'` and `payload: 1`. Global creators take no id, so their first argument
          // is the payload.
          const create = (...args: unknown[]) =>
            family === 'global' ? { type, payload: args[0] } : { type, [`${family}Id`]: args[0], payload: args[1] };
          return [key, Object.assign(create, { type, match: (action: Action) => action.type === type, toString: () => type })];
        }),
      ) as Families;

    // Adds what isn't listed yet and replaces the record of what is, without moving it. An unknown
    // group is left alone, so a late answer for a dropped group brings nothing back.
    const addToGroup = (state: State, groupId: GroupId, added: readonly Entity[], atStart: boolean) => {
      const group = state.groups[groupId];
      if (!group) return;
      // Grows along with the loop, so an id that comes twice in `added` is listed and counted
      // once, with the later record kept.
      const listed = new Set(group.data.entities);
      for (const entity of added) {
        const id = getId(entity);
        const isNew = !listed.has(id);
        const entry = state.entities[id];
        if (entry) {
          // A record gains all holders of the group at once: one with a count of 2 that joins a
          // group with 3 holders has 5. If it was listed already, those holders are in the count.
          if (isNew) entry.refCount += group.refCount;
          entry.data = entity;
        } else {
          state.entities[id] = { refCount: group.refCount, data: entity };
        }
        if (!isNew) continue;
        listed.add(id);
        // Goes one by one, so several records added at the start end up reversed: a, b, c become
        // c, b, a.
        if (atStart) group.data.entities.unshift(id);
        else group.data.entities.push(id);
      }
    };

    // Drops the record once nobody holds it. An id without a record is passed over.
    const changeCount = (state: State, id: EntityId, by: number) => {
      const entry = state.entities[id];
      if (!entry) return;
      entry.refCount += by;
      if (entry.refCount <= 0) delete state.entities[id];
    };

    const removeFromGroup = (state: State, groupId: GroupId, ids: ReadonlySet<EntityId>) => {
      const group = state.groups[groupId];
      if (!group) return;
      // Only ids that the group lists lower a count, so removing an unlisted one can't take away
      // another group's hold. This has to run before the list is filtered, since it reads the ids
      // from there.
      for (const id of group.data.entities) if (ids.has(id)) changeCount(state, id, -group.refCount);
      group.data.entities = group.data.entities.filter((id) => !ids.has(id));
    };

    const builtInGroup: Record<string, (state: State, action: AnyAction) => void> = {
      createIfNotExists(state, { groupId, payload }) {
        const { state: data, sortBy } = payload as { state: Group; sortBy?: SortBy<Entity> };
        // A group that exists keeps its data, list and holders, whatever state is passed.
        // `entities` and `sortBy` come after the spread, so the given state can't override them.
        state.groups[groupId] ??= { refCount: 0, data: { ...data, entities: [], sortBy } };
      },
      ref(state, { groupId }) {
        const group = state.groups[groupId];
        if (!group) return;
        // The group and each record it lists rise together; otherwise a later `unref` would take
        // away more than was added.
        group.refCount += 1;
        for (const id of group.data.entities) changeCount(state, id, 1);
      },
      unref(state, { groupId }) {
        const group = state.groups[groupId];
        // An `unref` without a hold, as after a reset, must not push the counts below zero.
        if (!group || group.refCount === 0) return;
        if (group.refCount === 1) {
          // The group still counts 1 here, so each record loses exactly that hold. Lowering the
          // count first would subtract 0, and deleting the group first would skip the records.
          removeFromGroup(state, groupId, new Set(group.data.entities));
          delete state.groups[groupId];
          return;
        }
        group.refCount -= 1;
        for (const id of group.data.entities) changeCount(state, id, -1);
      },
      addOne: (state, { groupId, payload }) => addToGroup(state, groupId, [payload], false),
      addMany: (state, { groupId, payload }) => addToGroup(state, groupId, payload, false),
      addOneAtStart: (state, { groupId, payload }) => addToGroup(state, groupId, [payload], true),
      addManyAtStart: (state, { groupId, payload }) => addToGroup(state, groupId, payload, true),
      replaceAll(state, { groupId, payload }) {
        const group = state.groups[groupId];
        if (!group) return;
        const next = payload as readonly Entity[];
        const ids = [...new Set(next.map(getId))];
        const kept = new Set(ids);
        // Only what is missing from the new list goes, so kept records hold on to their counts.
        // From a, b to c, b: a loses this group's holders, b is replaced and c is added.
        removeFromGroup(state, groupId, new Set(group.data.entities.filter((id) => !kept.has(id))));
        addToGroup(state, groupId, next, false);
        // `addToGroup` has left b, c in the example, since it appends what is new. This sets the
        // order of the new list, with duplicates already taken out.
        group.data.entities = ids;
      },
      removeOne: (state, { groupId, payload }) => removeFromGroup(state, groupId, new Set([payload])),
    };

    const builtInGlobal: Record<string, (state: State) => void> = {
      resetGroups(state) {
        state.entities = {};
        state.groups = {};
        state.resets += 1;
      },
      resetGlobalState(state) {
        state.global = initialGlobalState;
      },
    };

    const { entity = {} as EntityReducers, group = {} as GroupReducers, global = {} as GlobalReducers } = reducers;
    const actions = {
      entity: declare<EntityCreators<EntityReducers>>('entity', entity, (state, action, key) => {
        const entry = state.entities[action.entityId];
        // A reducer may change the draft and return nothing, or return a new entity. With `??` a
        // returned `null` counts as nothing too.
        if (entry) entry.data = entity[key]?.(entry.data, action as never) ?? entry.data;
      }),
      group: {
        ...declare<GroupCreators<GroupReducers>>('group', group, (state, action, key) => {
          const entry = state.groups[action.groupId];
          // What a group reducer returns is merged, not put in place of the data, so the ids and
          // `sortBy` survive a partial result. `Object.assign` ignores `undefined`.
          if (entry) Object.assign(entry.data, group[key]?.(entry.data, action as never));
        }),
        ...declare<BuiltInGroupCreators<Entity, Group>>('group', builtInGroup, (state, action, key) => builtInGroup[key]?.(state, action)),
      },
      global: {
        ...declare<GlobalCreators<GlobalReducers>>('global', global, (state, action, key) => {
          state.global = global[key]?.(state.global, action as never) ?? state.global;
        }),
        ...declare<BuiltInGlobalCreators>('global', builtInGlobal, (state, _action, key) => builtInGlobal[key]?.(state)),
      },
    };

    let reduceEntity: Reducer<Entity> | undefined;
    const reduceOwn = createReducer(initialState, (builder) => {
      for (const [type, reduce] of Object.entries(cases)) builder.addCase(type, reduce as never);
    });
    const reducer: Reducer<State> = (state, action) => {
      const next = reduceOwn(state, action);
      // The slice's own actions stop here, so `extraReducers` sees only those of others.
      if (!extraReducers || action.type in cases) return next;
      // The empty object merely fills the place of an initial state: the reducer is called with an
      // existing record each time.
      reduceEntity ??= createReducer({} as Entity, extraReducers.entity) as Reducer<Entity>;
      let entities = next.entities;
      for (const [id, entry] of Object.entries(next.entities)) {
        const data = reduceEntity(entry.data, action);
        if (data === entry.data) continue;
        // Copies the map at the first change only. The state before is never written to, and an
        // action that concerns no record returns the same object, which keeps the selectors' memos
        // valid.
        if (entities === next.entities) entities = { ...entities };
        entities[id] = { ...entry, data };
      }
      return entities === next.entities ? next : { ...next, entities };
    };

    // Everything returns to the start except `resets`, which goes up, so whoever noted the number
    // with a hold can tell that the hold is void.
    const empty = ({ resets }: State): State => ({ ...initialState, resets: resets + 1 });

    return { name, reducer, empty, actions, selectors: createSelectors<Entity, Group, Global>() };
  };
}

/**
 * The last list built for a group, with the inputs it was built from.
 */
type Memo<Entity> = {
  list: Entity[];
  /** The order on display. */
  ids: EntityId[];
  sortBy: SortBy<Entity> | undefined;
  /**
   * The group's stored list, compared by identity; `ids` may differ from it through sorting or
   * missing records.
   */
  groupIds: EntityId[];
  entities: Record<EntityId, { data: Entity }>;
};

function createSelectors<Entity, Group, Global>() {
  type State = GroupSliceState<Entity, Group, Global>;
  // Lives outside the state and is shared by all callers of one slice's selectors, with one entry
  // per group.
  const memos = new Map<GroupId, Memo<Entity>>();

  const build = (state: State, groupId: GroupId, group: GroupEntry<Entity, Group>, orderedIds?: EntityId[]) => {
    const { entities: groupIds, sortBy } = group.data;
    let rows = (orderedIds ?? groupIds).flatMap((id) => {
      const entry = state.entities[id];
      // An id can outlast its record, for instance in a group without holders, and is then left
      // out.
      return entry ? [{ id, data: entry.data }] : [];
    });
    // Given ids are in display order already, so sorting is skipped for them.
    if (sortBy && !orderedIds) {
      const direction = sortBy.direction === 'ascending' ? 1 : -1;
      // The sort is stable, so records with equal values keep the order in which the group lists
      // them.
      rows = rows.toSorted((a, b) => {
        const [left, right] = [a.data[sortBy.by], b.data[sortBy.by]];
        return left < right ? -direction : left > right ? direction : 0;
      });
    }
    const list = rows.map((row) => row.data);
    memos.set(groupId, { list, ids: rows.map((row) => row.id), sortBy, groupIds, entities: state.entities });
    return list;
  };

  return {
    selectEntity: (state: State, id: EntityId): Entity | undefined => state.entities[id]?.data,
    selectEntityProp: <Key extends keyof Entity>(state: State, id: EntityId, key: Key): Entity[Key] | undefined =>
      state.entities[id]?.data[key],
    /** The same list until the group or one of its records changes; sorted anew only when a sort value did. */
    selectEntities(state: State, groupId: GroupId): Entity[] | undefined {
      const group = state.groups[groupId];
      if (!group) return undefined;
      const memo = memos.get(groupId);
      // A changed list or sort is a new object, so comparing identities is enough to see that the
      // order must be worked out again.
      if (!memo || memo.sortBy !== group.data.sortBy || memo.groupIds !== group.data.entities) return build(state, groupId, group);
      if (memo.entities === state.entities) return memo.list;
      const { sortBy } = memo;
      let hasChanged = false;
      for (const [index, id] of memo.ids.entries()) {
        const previous = memo.list[index] as Entity;
        const current = state.entities[id]?.data;
        if (current === previous) continue;
        // Only a changed sort value can move a record. With votes 5, 3, 1, a new text for the last
        // keeps the order, while 10 votes bring it to the front.
        if (current && sortBy && current[sortBy.by] !== previous[sortBy.by]) return build(state, groupId, group);
        // The loop goes on after this, as a later record may still have a changed sort value. A
        // record that has gone also counts as a change.
        hasChanged = true;
      }
      if (hasChanged) return build(state, groupId, group, memo.ids);
      // Only records outside this group have changed. Noting the new map lets the next call return
      // without walking the list.
      memo.entities = state.entities;
      return memo.list;
    },
    selectGroupState: (state: State, groupId: GroupId): Group | undefined => state.groups[groupId]?.data,
    selectGroupExists: (state: State, groupId: GroupId): boolean => groupId in state.groups,
    selectGroupProp: <Key extends keyof Group>(state: State, groupId: GroupId, key: Key): Group[Key] | undefined =>
      state.groups[groupId]?.data[key],
  };
}
