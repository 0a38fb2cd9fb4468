/*
 * Runs a small deposit flow through the real store and screens, and checks going on, going back,
 * closing, resuming and queueing. The registered behaviours read a few module variables, so a test
 * steers them by assigning to these, and write what they do to a shared log that the tests
 * compare. Tests that open a flow also close it and wait for that, since an open flow would hold
 * up the next one. The last tests cover the frame's lists and the path length without opening a
 * flow.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { spawn } from '@/core/centralStore/effects';
import { addRootLayer } from '@/core/layout/layers';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { delay } from '@/core/util/time';
import { getAccountId } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { renderInApp, setUpSession } from '@/store/testing';
import type { FlowStepBehaviour, FlowStepBehaviours } from './flowBehaviour';
import { type FlowStepId, getLikelyPathLength, registerFlow } from './flowDefinitions';
import { flowsSlice, getFlow, selectOpenFlow, setStepStateCreator } from './flowsSlice';
import { FlowStepContent } from './FlowStepContent';
import { completeFlowStep } from './flowSteps';
import { forceCloseFlow, openFlow } from './openFlow';
import { flows } from './registerFlows';
import { removeAllButLastStepFromGraphPathAfterNextPush } from './trimGraphPath';
import { useStepState } from './useStepState';

const step = (name: string) => `deposit-funds-step-${name}` as FlowStepId;
/**
 * What the behaviours did, in order. It is emptied before each test.
 */
const told: string[] = [];
/**
 * How a step's sending ends: with an output, with nothing so that the customer stays, never, or
 * with an error.
 */
let answer: 'ok' | 'stay' | 'none' | Error = 'ok';
/**
 * Decides both whether closing saves the progress and whether opening may resume it. It isn't
 * reset before each test, so a test that sets it has to put it back.
 */
let saved = false;
/**
 * Holds up the flow's loading while it is pending; undefined lets it pass at once.
 */
let code: Promise<object> | undefined;

/**
 * Makes the behaviour of one step. Without `next` nothing follows it, and `rest` comes last so
 * that it can override any member.
 */
const behave = (name: string, next?: string, rest: Partial<FlowStepBehaviour> = {}): FlowStepBehaviours => ({
  [step(name)]: {
    screenHeaderTitle: '',
    screenComponent: function Step({ route }) {
      const [{ amount = 0 }, change] = useStepState<{ amount?: number }>(route.name);
      return (
        <FlowStepContent route={route} onNextPress={() => completeFlowStep(route.name)}>
          <p>{`This is ${name}`}</p>
          <button onClick={() => change({ amount: amount + 1 })}>More</button>
        </FlowStepContent>
      );
    },
    // A step whose amount nobody changes therefore sends 1.
    prepareData: () => ({ step: step(name), state: { amount: 1 } }),
    getNextStep: () => next && { [step(next)]: true },
    // The log entry is written before the wait, so a test can see that sending has begun and act
    // while it is still under way.
    async getOutputFromInputAndState({ state }: { state: { amount: number } }) {
      told.push(`send ${name} ${state.amount}`);
      await delay(20);
      if (answer === 'none') await new Promise(() => {});
      if (answer instanceof Error) throw answer;
      return answer === 'ok' ? { step: step(name), output: state } : undefined;
    },
    ...rest,
  } as FlowStepBehaviour,
});

registerFlow({
  id: 'deposit-funds',
  steps: ['amount', 'extra', 'unseen', 'card', 'done'].map(step),
  connections: {
    [step('amount')]: [step('unseen'), step('extra')],
    [step('extra')]: [step('unseen')],
    [step('unseen')]: [step('card')],
    [step('card')]: [step('done')],
  },
  load: async () => ({
    ...(await code),
    behaviour: {
      canUseStoredState: () => saved,
      shouldClose: () => (saved ? 'close-and-save' : 'close-and-clear-storage'),
      onWillClose: (_state, { isForced }) => void told.push(isForced ? 'forced' : 'will close'),
      onDidClose: () => void told.push(`closed ${getReduxState(getFlow).flow}`),
    },
    steps: {
      ...behave('amount', 'unseen'),
      ...behave('unseen', 'card', { canCompleteWithoutUserInput: () => true, shouldBackfillNavigationStackAfterAutoComplete: () => true }),
      ...behave('card', 'done', {
        // What was sent can't be taken back.
        *onDidComplete() {
          // Once "done" has been pushed, it is alone on the path. The test on resuming relies on
          // that when it expects just "done".
          yield* spawn(removeAllButLastStepFromGraphPathAfterNextPush());
        },
      }),
      ...behave('done'),
    },
  }),
});

setUpSession({ features: [flows] });
beforeEach(() => {
  told.length = 0;
  answer = 'ok';
  renderInApp(<></>);
});

/**
 * Counts up over all tests, so each run has its own id and can be told apart from the one before.
 */
let sessionId = 0;
const open = () =>
  openFlow({
    flow: 'deposit-funds',
    sessionId: String(++sessionId),
    sourceUI: 'test',
    firstStep: step('amount'),
    lastStep: step('done'),
    displaysProgress: true,
    isUserInitiated: true,
    customFlowData: {},
    customFlowSaveableData: {},
  });
/**
 * Takes the part after the last hyphen, so "deposit-funds-step-amount" reads "amount" and the
 * names used here can't contain one. Undefined when no flow is open.
 */
const getPath = () => getReduxState(selectOpenFlow)?.graphPath.map((entry) => entry.step.split('-').at(-1));
const see = (name: string) => screen.findByText(`This is ${name}`);
/**
 * The last match is taken because several steps can be rendered at once, and the latest stands
 * last in the document.
 */
const pressNext = () => fireEvent.click(screen.getAllByRole('button', { name: 'Next' }).at(-1)!);
const hasClosed = () => waitFor(() => expect(getReduxState(getFlow)).toEqual({}));

test('a customer goes through a flow and back, and sends nothing twice', async () => {
  open();
  await see('amount');
  dispatch(setStepStateCreator(step('amount'))({ amount: 7 }));
  pressNext();
  // Comes while the first press is still being sent, and must not add a second "send amount 7".
  pressNext();
  await see('card');
  // "unseen" completes itself with its prepared amount of 1. It is sent, but isn't on the path
  // until it is backfilled.
  expect([told, getPath()]).toEqual([
    ['send amount 7', 'send unseen 1'],
    ['amount', 'card'],
  ]);

  dispatch(flowsSlice.actions.backfillSteps());
  await waitFor(() => expect(getPath()).toEqual(['amount', 'unseen', 'card']));
  dispatch(flowsSlice.actions.popStep());
  expect([getPath(), getReduxState(selectOpenFlow)?.visitedSteps[step('amount')]?.state]).toEqual([['amount', 'unseen'], { amount: 7 }]);

  // The first pop leaves "unseen" for "amount". The second finds no step before it and so closes
  // the flow.
  dispatch(flowsSlice.actions.popStep());
  dispatch(flowsSlice.actions.popStep());
  await hasClosed();
  // The first two entries are the sends checked above. "closed undefined" shows that the flow is
  // already gone from the store when `onDidClose` runs.
  await waitFor(() => expect(told.slice(2)).toEqual(['will close', 'closed undefined']));
});

test('the way back is open, but not from a step that is being sent, nor can its answer change', async () => {
  open();
  await see('amount');
  completeFlowStep(step('amount'));
  await see('card');
  const pressBack = () => fireEvent.click(screen.getAllByRole('button', { name: 'Back' }).at(-1)!);
  pressBack();
  await waitFor(() => expect(getPath()).toEqual(['amount']));
  completeFlowStep(step('amount'));
  await waitFor(() => expect(getPath()).toEqual(['amount', 'card']));
  const pressMore = () => fireEvent.click(screen.getAllByRole('button', { name: 'More' }).at(-1)!);
  // Raises the card's amount from the prepared 1 to 2, the value that is sent below.
  pressMore();
  answer = 'none';
  completeFlowStep(step('card'));
  await waitFor(() => expect(told.at(-1)).toBe('send card 2'));
  // The step is being sent now, so this press must leave the amount at 2.
  pressMore();
  // A second press of the same button would be ignored until then.
  await delay(450);
  // After that wait only the pending send can be what refuses the way back.
  pressBack();
  expect(getPath()).toEqual(['amount', 'card']);
  expect(getReduxState(selectOpenFlow)?.visitedSteps[step('card')]?.state).toEqual({ amount: 2 });
  forceCloseFlow();
  await hasClosed();
});

test('the progress stays when nothing leads back any more', async () => {
  open();
  await see('amount');
  completeFlowStep(step('amount'));
  await see('card');
  const getProgress = () => Number(screen.getAllByRole('progressbar').at(-1)!.getAttribute('aria-valuenow'));
  const before = getProgress();
  // Takes "amount" off the path, leaving "card" alone. `act` makes sure that the header has
  // rendered again before the progress is read.
  act(() => void dispatch(flowsSlice.actions.deleteAllStepsExcept({ steps: [step('card')], preserveStateAndOutput: true })));
  expect([before, getProgress()]).toEqual([67, 67]);
  forceCloseFlow();
  await hasClosed();
});

test('what keeps a step from being completed is told, and the step can be pressed again', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  open();
  await see('amount');
  // Returning nothing and throwing must both leave the customer on the step. The wait of 60 ms
  // outlasts the 20 ms that a send takes.
  for (const next of ['stay', new Error('declined')] as const) {
    answer = next;
    completeFlowStep(step('amount'));
    await delay(60);
    expect(getPath()).toEqual(['amount']);
  }
  expect(await screen.findByText(/went wrong/)).toBeTruthy();
  answer = 'ok';
  closeAllAlerts();
  // The lookup throws while no Next button can be found, so the press is tried again until one is
  // there.
  await waitFor(pressNext);
  await see('card');
  forceCloseFlow();
  await hasClosed();
  expect(told).toContain('forced');
});

test('a step that never got its answer can be completed in the next run', async () => {
  answer = 'none';
  open();
  await see('amount');
  // This send never settles. Closing the run must release the step, or the same step couldn't be
  // completed in the next run.
  pressNext();
  await delay(60);
  forceCloseFlow();
  await hasClosed();
  answer = 'ok';
  open();
  await see('amount');
  pressNext();
  expect(await see('card')).toBeTruthy();
  forceCloseFlow();
  await hasClosed();
});

test('a flow goes on where the customer stopped, and is forgotten once it is done', async () => {
  saved = true;
  open();
  await see('amount');
  pressNext();
  await see('card');
  // An ordinary request to close, unlike `forceCloseFlow`: it asks `shouldClose`, which answers
  // here that the progress is to be saved.
  dispatch(flowsSlice.actions.close(undefined));
  await hasClosed();

  // Another account has its own.
  const switchTo = (accountId: number) => switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId, sourceUI: 'more' });
  const first = getAccountId()!;
  await switchTo(102);
  open();
  // Only the first step: the progress saved for the first account must not show up in this one.
  await waitFor(() => expect(getPath()).toEqual(['amount']));
  dispatch(flowsSlice.actions.close(undefined));
  await hasClosed();
  await switchTo(first);

  open();
  await waitFor(() => expect(getPath()).toEqual(['amount', 'card']));
  await see('card');
  pressNext();
  await see('done');
  // Card's `onDidComplete` has trimmed the path, so no way leads back to what was sent.
  await waitFor(() => expect(getPath()).toEqual(['done']));
  pressNext();
  await hasClosed();

  open();
  // Completing the last step has removed the progress, although `saved` would still allow it to be
  // resumed.
  await waitFor(() => expect(getPath()).toEqual(['amount']));
  saved = false;
  forceCloseFlow();
  await hasClosed();
});

test('a flow that was closed before its code had come stays closed', async () => {
  let arrive!: (value: object) => void;
  // Keeps `load` waiting until `arrive` is called. It stays resolved afterwards, so later runs
  // aren't held up by it.
  code = new Promise((resolve) => (arrive = resolve));
  open();
  await act(() => delay(300));
  fireEvent.click(await screen.findByTestId('screen-header-close-button'));
  await waitFor(() => expect(screen.queryByTestId('screen-header-close-button')).toBeNull());
  // The code comes only after the customer has closed the flow, and must not bring it back.
  arrive({});
  await delay(300);
  expect(getReduxState(getFlow)).toEqual({});
});

test('a second flow waits for the first', async () => {
  open();
  open();
  // `openFlow` returns a function that takes the request back. True here means that the third flow
  // was still waiting.
  const withdraw = open();
  await see('amount');
  expect(withdraw()).toBe(true);
  // Starts listening before the flow is closed, so that the event can't be missed.
  const closing = appArch.waitFor('flowWillClose');
  forceCloseFlow();
  await closing;
  // Three runs were opened, say 10, 11 and 12. With 12 withdrawn, 11 follows, which is the counter
  // less one.
  await waitFor(() => expect(getReduxState(selectOpenFlow)?.sessionId).toBe(String(sessionId - 1)));
  forceCloseFlow();
  await hasClosed();
});

test('a long list is searched, with what is chosen always at its top', async () => {
  const items = ['Belgium', 'Norway', 'Germany'].map((title) => ({ id: title.slice(0, 2), title }));
  renderInApp(
    <FlowStepContent
      route={{ name: step('country') }}
      contentType="selectable-list"
      hasSearchBar
      selectableListProps={{ items, selectedItemId: 'Be', onSelect() {} }}
    />,
  );
  const getNames = () => screen.getAllByText(/Belgium|Norway|Germany/).map(({ textContent }) => textContent);
  await waitFor(() => expect(getNames()).toEqual(['Belgium', 'Norway', 'Germany']));
  fireEvent.change(screen.getByRole('searchbox'), { target: { value: 'man' } });
  // Only Germany contains "man". Belgium stays because it is selected, and Norway goes.
  await waitFor(() => expect(getNames()).toEqual(['Belgium', 'Germany']));
});

// Runs once for each layout, since the searchable and the plain one order their rows by different
// means.
test.each([true, false])('what was chosen before leads a list, and a new choice moves no row (with a search: %s)', async (hasSearchBar) => {
  const items = ['Belgium', 'Norway', 'Germany'].map((title) => ({ id: title, title }));
  function Step() {
    const [selectedItemId, onSelect] = useState('Norway');
    const selectableListProps = { items, selectedItemId, onSelect };
    return <FlowStepContent route={{ name: step('country') }} contentType="selectable-list" {...{ hasSearchBar, selectableListProps }} />;
  }
  renderInApp(<Step />);
  const getRows = () => screen.getAllByRole('radio').map(({ textContent, ariaChecked }) => `${textContent} ${ariaChecked}`);
  await waitFor(() => expect(getRows()).toEqual(['Norway true', 'Belgium false', 'Germany false']));
  fireEvent.click(screen.getByText('Germany'));
  // Only the mark moves. Norway keeps the top place that it had when the list opened, so no row
  // shifts under the finger.
  await waitFor(() => expect(getRows()).toEqual(['Norway false', 'Belgium false', 'Germany true']));
});

test('the probable length lies between the shortest way and the longest', () => {
  // Both ends count, so "card" to "done" is 2. A target that doesn't come after the start gives 0,
  // whether it lies before it or is the same step.
  const length = (from: string, to: string) => getLikelyPathLength('deposit-funds', step(from), step(to));
  expect([length('card', 'done'), length('amount', 'done'), length('done', 'amount'), length('amount', 'amount')]).toEqual([2, 3, 0, 0]);
});
addRootLayer(() => null);
