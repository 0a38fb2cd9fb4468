import { screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { openPieInstrumentIssue } from '@/features/pies/openPieInstrumentIssue';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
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
