/*
 * Mounts the allocation editor with renderInApp and works it through DOM events, checking what
 * issues, targets, removals and saves lead to. Tests that depend on slices changing wrap the
 * editor in a small stateful component, since the editor shows whatever slices it is given and
 * hands changes to setSlices; the others pass a setSlices that does nothing. Server answers are
 * set through session.service.control before the screen is rendered. The stubs in beforeAll must
 * be in place before the first render, because layout callbacks depend on them.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { createRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { instruments } from '@/features/instruments/registerInstruments';
import { openPieInstrumentIssue } from '@/features/pies/openPieInstrumentIssue';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
import type { EditedSlice } from '../new-pie/createPieStore';
import { pieCreation } from '../registerPieCreation';
import { PiesAdjustAllocationScreenContent } from './PiesAdjustAllocationScreenContent';

const session = setUpSession({ features: [instruments, pies, pieCreation] });
beforeAll(() => {
  // The test DOM does no layout and would report a height of 0. With 200, the block around the
  // ring ends at 200, so the last test's scroll to 300 counts as past it.
  Object.defineProperty(HTMLElement.prototype, 'offsetHeight', { configurable: true, get: () => 200 });
  // The test DOM has no ResizeObserver. This one reports a target as soon as it is observed, and
  // never again, which is enough for a first onLayout.
  globalThis.ResizeObserver = class {
    constructor(private readonly tell: ResizeObserverCallback) {}
    observe = (target: Element) => this.tell([{ target } as ResizeObserverEntry], this);
    unobserve() {}
    disconnect() {}
  };
});

test('an instrument’s issue leads to the editor of the pie, but not from there to a second one', async () => {
  const [pieId, ticker] = [1012, 'BRKL_EQ'];
  const issue = { name: 'VIEW_ONLY', severity: 'REVERSIBLE' } as const;
  renderInApp(
    <PiesAdjustAllocationScreenContent
      pieId={pieId}
      slices={[{ ticker, expectedShare: 1, issues: [issue] }]}
      setSlices={() => {}}
      canAddOrRemoveSlices
      onSubmit={() => {}}
      isSubmitInProgress={false}
      submitButtonText="Save"
      sourceUI="portfolio"
    />,
  );
  // This press goes through the editor's own onIssuePress, which passes isChangingPie, so the
  // sheet has no reason to offer the editor again.
  await press(await screen.findByTestId(`instrument-issue-${ticker}-VIEW_ONLY`));
  // Waiting for the sheet's text first gives the next check its meaning: before the sheet is open,
  // the button would be absent anyway.
  expect(await screen.findByText('What you can do')).toBeTruthy();
  expect(screen.queryByText('Edit the pie')).toBeNull();
  // The same issue opened without isChangingPie, as from outside the editor, does offer the way
  // in.
  void openPieInstrumentIssue({ pieId, ticker, issue });
  expect(await screen.findByText('Edit the pie')).toBeTruthy();
});

test('who copies a pie can take the test that one of its instruments needs, which settles its issue', async () => {
  const path = '/rest/autoinvest/v1/instrument-issues/TEST_NEEDED/resolve-action';
  await session.service.control('answer', { path, status: 200, body: { name: 'PASS_COMPLEX_INSTRUMENT_APP_TEST' } });
  // The slices need real state here: the renewed issues come back through setSlices, and with an
  // empty function the issue would stay on screen.
  function Editor() {
    const [slices, setSlices] = useState<readonly EditedSlice[]>([
      { ticker: 'WRLD_EQ', expectedShare: 1, issues: [{ name: 'TEST_NEEDED', severity: 'REVERSIBLE' }] },
    ]);
    return (
      <PiesAdjustAllocationScreenContent
        slices={slices}
        setSlices={setSlices}
        canAddOrRemoveSlices
        onSubmit={() => {}}
        isSubmitInProgress={false}
        submitButtonText="Next"
        sourceUI="portfolio"
      />
    );
  }
  renderInApp(<Editor />);
  await press(await screen.findByTestId('instrument-issue-WRLD_EQ-TEST_NEEDED'));
  await press(await screen.findByText('Answer the questions'));
  // Once resolved, the issues are fetched again, and a ticker without an entry in the answer ends
  // up with an empty list.
  await waitFor(() => expect(screen.queryByTestId('instrument-issue-WRLD_EQ-TEST_NEEDED')).toBeNull());
  await session.service.control('answer', { path });
});

test('a removed holding keeps its field while it gets a new target', async () => {
  function Editor() {
    // ALDR_EQ has a target of 0 but a current share of 0.2, so it starts among the removed
    // holdings.
    const [slices, setSlices] = useState<readonly EditedSlice[]>([
      { ticker: 'BRKL_EQ', expectedShare: 1, issues: [] },
      { ticker: 'ALDR_EQ', expectedShare: 0, currentShare: 0.2, issues: [] },
    ]);
    return (
      <PiesAdjustAllocationScreenContent
        slices={slices}
        setSlices={setSlices}
        canAddOrRemoveSlices
        onSubmit={() => {}}
        isSubmitInProgress={false}
        submitButtonText="Save"
        sourceUI="portfolio"
      />
    );
  }
  renderInApp(<Editor />);
  await press((await screen.findByTestId('slice-ALDR_EQ')).firstElementChild as HTMLElement);
  const getField = () => screen.getByRole('textbox', { name: /ALDR/ });
  const field = await waitFor(getField);
  fireEvent.change(field, { target: { value: '2' } });
  // Compares the DOM node itself. Had the row moved to another group when its target rose from 0,
  // it would have been mounted anew, and the customer would lose the focused field while typing.
  expect(getField()).toBe(field);
  expect(screen.getByText('2%')).toBeTruthy();
});

test.each(['', '0'])('a target that is just “%s” isn’t saved as it was', async (typed) => {
  const onSubmit = jest.fn();
  renderInApp(
    <PiesAdjustAllocationScreenContent
      slices={[{ ticker: 'BRKL_EQ', expectedShare: 1, issues: [] }]}
      setSlices={() => {}}
      canAddOrRemoveSlices={false}
      onSubmit={onSubmit}
      isSubmitInProgress={false}
      submitButtonText="Save"
      sourceUI="portfolio"
    />,
  );
  await press((await screen.findByTestId('slice-BRKL_EQ')).firstElementChild as HTMLElement);
  const field = await screen.findByRole('textbox', { name: /BRKL/ });
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: typed } });
  await press('submit-allocation');
  // The slice still has its share of 1, so the sum is complete; what holds the save back is the
  // field's report that it is empty.
  expect(onSubmit).not.toHaveBeenCalled();
  // Leaving the field ends the emptied state, and as setSlices does nothing here, the next press
  // submits the unchanged slice.
  fireEvent.blur(field);
  await press('submit-allocation');
  expect(onSubmit).toHaveBeenCalledTimes(1);
});

test('the press that leaves a target at 0 takes the holding out, but doesn’t save what the others get', async () => {
  const onSubmit = jest.fn();
  function Editor() {
    const [slices, setSlices] = useState<readonly EditedSlice[]>(
      ['BRKL_EQ', 'HLCN_EQ'].map((ticker) => ({ ticker, expectedShare: 0.5, issues: [] })),
    );
    return (
      <PiesAdjustAllocationScreenContent
        slices={slices}
        setSlices={setSlices}
        canAddOrRemoveSlices
        onSubmit={onSubmit}
        isSubmitInProgress={false}
        submitButtonText="Save"
        sourceUI="portfolio"
      />
    );
  }
  renderInApp(<Editor />);
  await press((await screen.findByTestId('slice-BRKL_EQ')).firstElementChild as HTMLElement);
  const field = await screen.findByRole('textbox', { name: /BRKL/ });
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: '0' } });
  const save = screen.getByTestId('submit-allocation');
  // The events come in the order a browser gives them for one press: the field loses focus between
  // mouse down and click, so the target of 0 takes effect in the middle of the press.
  fireEvent.mouseDown(save);
  fireEvent.blur(field);
  fireEvent.mouseUp(save);
  fireEvent.click(save);
  // Checked straight after the click, while the removal below is waited for, as it may show later.
  expect(onSubmit).not.toHaveBeenCalled();
  await waitFor(() => expect(screen.queryByTestId('slice-BRKL_EQ')).toBeNull());
});

test('a return that nobody knows is told so also once its ring has scrolled away', async () => {
  // An empty list of rates leaves the average return undefined, for which the header shows “-”.
  await session.service.control('answer', { path: '/rest/instruments/data/return-rates', status: 200, body: [] });
  const scrollView = createRef<ScrollViewInstance>();
  renderInApp(
    <PiesAdjustAllocationScreenContent
      ref={scrollView}
      slices={[{ ticker: 'ALDR_EQ', expectedShare: 1, issues: [] }]}
      setSlices={() => {}}
      canAddOrRemoveSlices
      onSubmit={() => {}}
      isSubmitInProgress={false}
      submitButtonText="Save"
      sourceUI="portfolio"
    />,
  );
  const header = await screen.findByTestId('slices-min-investment');
  // The scroll is repeated on each attempt, because the header gets the return only after a scroll
  // event that finds the ring passed.
  await waitFor(() => {
    fireEvent.scroll(scrollView.current!.getScrollableNode() as unknown as HTMLElement, { target: { scrollTop: 300 } });
    expect(header.textContent).toMatch(/^- a year • Needs/);
  });
});
