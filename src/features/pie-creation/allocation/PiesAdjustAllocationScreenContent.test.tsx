import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { instruments } from '@/features/instruments/registerInstruments';
import { openPieInstrumentIssue } from '@/features/pies/openPieInstrumentIssue';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
import type { EditedSlice } from '../new-pie/createPieStore';
import { pieCreation } from '../registerPieCreation';
import { PiesAdjustAllocationScreenContent } from './PiesAdjustAllocationScreenContent';

setUpSession({ features: [instruments, pies, pieCreation] });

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
  await press(await screen.findByTestId(`instrument-issue-${ticker}-VIEW_ONLY`));
  expect(await screen.findByText('What you can do')).toBeTruthy();
  expect(screen.queryByText('Edit the pie')).toBeNull();
  void openPieInstrumentIssue({ pieId, ticker, issue });
  expect(await screen.findByText('Edit the pie')).toBeTruthy();
});

test('a removed holding keeps its field while it gets a new target', async () => {
  function Editor() {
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
  expect(getField()).toBe(field);
  expect(screen.getByText('2%')).toBeTruthy();
});
