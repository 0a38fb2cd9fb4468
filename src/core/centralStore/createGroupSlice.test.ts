/*
 * Checks a group slice through its reducer and selectors alone, without a store. The cases cover
 * the order within groups, the holder counts that decide how long a record lives, the identity of
 * selected lists, and the routing of declared actions.
 */
import { createSlice } from '@reduxjs/toolkit';
import { createGroupSlice } from './createGroupSlice';

type Post = { id: string; text: string; votes: number };
type Feed = { hasMore: boolean };

/**
 * An action of a foreign slice, which reaches the posts only through `extraReducers`.
 */
const renamed = createSlice({ name: 'names', initialState: null, reducers: { renamed: (_state, _action: { payload: string }) => {} } })
  .actions.renamed;

const slice = createGroupSlice<Post, Feed>('id')({
  name: 'posts',
  initialGlobalState: { highlighted: null as string | null },
  reducers: {
    entity: { voted: (post, { payload }: { payload: number }) => void (post.votes += payload), opened: () => {} },
    group: { loaded: (feed, { payload }: { payload: boolean }) => void (feed.hasMore = payload) },
    global: { highlight: (_global, { payload }: { payload: string }) => ({ highlighted: payload }) },
  },
  extraReducers: { entity: (builder) => builder.addCase(renamed, (post, { payload }) => void (post.id === 'a' && (post.text = payload))) },
});
const { entity, group, global } = slice.actions;
const { selectEntities, selectEntityProp, selectGroupProp } = slice.selectors;

const post = (id: string, votes = 0): Post => ({ id, text: id, votes });
/**
 * Starts from the initial state and reduces the actions in the order given, so each case has a
 * state of its own.
 */
const after = (...actions: { type: string }[]) => actions.reduce(slice.reducer, slice.reducer(undefined, { type: 'start' }));
const create = (id: string, sortBy?: { by: 'votes'; direction: 'descending' }) =>
  group.createIfNotExists(id, { state: { hasMore: true }, sortBy });
const ids = (state: ReturnType<typeof after>, id: string) =>
  selectEntities(state, id)
    ?.map((entry) => entry.id)
    .join('');

test('groups keep their own order, and replace what they already list in place', () => {
  const state = after(
    create('g'),
    group.addOne('g', post('x')),
    group.addManyAtStart('g', [post('a'), post('b'), post('c')]),
    group.addMany('g', [post('b', 7), post('y')]),
  );
  // Each record goes to the front in turn, so a, b, c before x give `cbax`. The second b changes
  // the record but not its place, and y goes to the end.
  expect(ids(state, 'g')).toBe('cbaxy');
  expect(selectEntityProp(state, 'b', 'votes')).toBe(7);
  // The new list decides the order here, even for b, which was listed already.
  expect(ids(after(create('g'), group.addMany('g', [post('a'), post('b')]), group.replaceAll('g', [post('c'), post('b')])), 'g')).toBe(
    'cb',
  );
  expect(selectEntities(state, 'none')).toBeUndefined();
});

test('a record lives as long as a held group lists it', () => {
  const two = [
    create('one'),
    group.ref('one'),
    group.addOne('one', post('a')),
    create('two'),
    group.ref('two'),
    group.ref('two'),
    group.addOne('two', post('a')),
  ];
  // One holder of `one` and two of `two` make 3. Giving up the only hold on `one` takes 1 away and
  // drops that group.
  expect(after(...two).entities.a?.refCount).toBe(3);
  expect(after(...two, group.unref('one')).entities.a?.refCount).toBe(2);
  expect(after(...two, group.unref('one')).groups.one).toBeUndefined();
  // The removals take away 1 and then 2, so the count reaches 0 and the record goes, though both
  // groups are still held.
  expect(after(...two, group.removeOne('one', 'a'), group.removeOne('two', 'a')).entities.a).toBeUndefined();
});

test('a list stays the same object until one of its own records changes, and is sorted when a sort value does', () => {
  const state = after(
    create('g', { by: 'votes', direction: 'descending' }),
    group.addMany('g', [post('a', 1), post('b', 5), post('c', 3)]),
    create('other'),
    group.addOne('other', post('z')),
  );
  const list = selectEntities(state, 'g');
  expect(ids(state, 'g')).toBe('bca');
  const withOther = slice.reducer(state, entity.voted('z', 1));
  // z isn't listed in `g`, so the list is the same object although the entities have changed.
  expect(selectEntities(withOther, 'g')).toBe(list);
  const withText = slice.reducer(withOther, renamed('new'));
  expect(selectEntities(withText, 'g')?.map((entry) => entry.text)).toEqual(['b', 'c', 'new']);
  // a rises from 1 to 10 votes and passes b with 5 and c with 3.
  expect(ids(slice.reducer(withText, entity.voted('a', 9)), 'g')).toBe('abc');
});

test('declared reducers and triggers reach their own part of the state', () => {
  const state = after(create('g'), group.addOne('g', post('a')), group.loaded('g', false), global.highlight('a'));
  expect([selectGroupProp(state, 'g', 'hasMore'), state.global.highlighted]).toEqual([false, 'a']);
  // An empty reducer body changes nothing, so even the state object stays the same.
  expect(slice.reducer(state, entity.opened('a'))).toBe(state);
  expect(`${entity.opened}`).toBe(entity.opened('a').type);
  expect(slice.reducer(state, global.resetGroups())).toMatchObject({ entities: {}, groups: {}, global: { highlighted: 'a' } });
  expect(slice.reducer(state, global.resetGlobalState()).global.highlighted).toBeNull();
});
