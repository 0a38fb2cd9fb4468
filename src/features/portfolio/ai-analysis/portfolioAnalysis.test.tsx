import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { getFeaturesEdgeOptions, useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { getAiSectionsText } from '@/core/ui/components/shareAiSections';
import { delay } from '@/core/util/time';
import { renderInApp, setUpSession } from '@/store/testing';
import { useGetPortfolioAnalysis, useGetPortfolioPieAnalysis, useGeneratePortfolioPieAnalysis } from '../aiAnalysisEndpoints';
import { AiAnalysisButton, AiAnalysisTextActions } from './AiAnalysisButton';
import { PieAnalysisSection } from './PieAnalysisSection';
import { isPortfolioAnalysisEnabled } from './portfolioAnalysis';
import { PortfolioAnalysisSection } from './PortfolioAnalysisSection';

const session = setUpSession();
/** Two presses of one button count as one when they follow sooner. */
const PRESS = 450;

test('an analysis is written once the customer has agreed, and once for one press', async () => {
  const asked = jest.spyOn(globalThis, 'fetch');
  const countWritten = () =>
    asked.mock.calls.filter(([url, init]) => String(url).endsWith('/portfolio/analysis') && init?.method === 'POST').length;
  const { unmount } = renderInApp(<PortfolioAnalysisSection />);
  fireEvent.click(await screen.findByTestId('ai-analysis-portfolio'));
  const accept = await screen.findByTestId('portfolio-analysis-disclaimer-ok-button');
  expect(countWritten()).toBe(0);

  // Without an answer they may just agree again: there is nothing to check first.
  const path = '/rest/portfolio-analyses/v1/disclaimers/consent';
  await session.service.control('answer', { path, status: 500 });
  fireEvent.click(accept);
  await screen.findByText(/went wrong/);
  await session.service.control('answer', { path });
  await act(() => delay(PRESS));
  fireEvent.click(accept);
  await waitFor(() => expect(countWritten()).toBe(1));
  await act(() => delay(PRESS));
  // It says what it does, and takes no second press.
  fireEvent.click(screen.getByTestId('ai-analysis-portfolio'));
  expect(screen.getByTestId('ai-analysis-portfolio').textContent).toMatch(/…$/);

  expect(await screen.findByTestId('read-portfolio-analysis')).toBeTruthy();
  expect(screen.getByText(/Written by AI/)).toBeTruthy();
  expect(countWritten()).toBe(1);
  expect(useGetPortfolioAnalysis.getData({})?.consentAccepted).toBe(true);
  asked.mockRestore();
  unmount();
});

test('a button that is drawn anew goes on with what it said, and begins again with the next text', () => {
  const draw = (isLoading: boolean) => <AiAnalysisButton id="again" isLoading={isLoading} text="Analyse" onPress={() => {}} />;
  const say = (index: number) => translate(`portfolio-analysis.label.loading-${index}`)!;
  const first = renderInApp(draw(true));
  act(() => AiAnalysisTextActions.getState().setLoadingTextIndex('again', () => 2));
  first.unmount();
  const second = renderInApp(draw(true));
  expect(second.getByTestId('ai-analysis-again').textContent).toBe(say(2));
  second.rerender(draw(false));
  second.rerender(draw(true));
  expect(second.getByTestId('ai-analysis-again').textContent).toBe(say(0));
  second.unmount();
});

test("a pie's new analysis is that pie's alone", async () => {
  await useGeneratePortfolioPieAnalysis.execute({ path: { pieId: 7 } });
  expect(useGetPortfolioPieAnalysis.getData({ path: { pieId: 7 } })?.analysis).toBeTruthy();
  expect(useGetPortfolioPieAnalysis.getData({ path: { pieId: 8 } })).toBeNull();
});

test('a shared pie is analysed apart from an own one, until the service switches that off', async () => {
  // Agreed to above, and not looked at again since.
  useGetPortfolioAnalysis.reset();
  renderInApp(
    <>
      <PieAnalysisSection pieId={9} />
      <PieAnalysisSection pieId="9" />
    </>,
  );
  const button = await screen.findByTestId('ai-analysis-social-pie');
  await waitFor(() => expect(useGetPortfolioAnalysis.getData({})).toBeTruthy());
  fireEvent.click(button);
  await screen.findByTestId('read-portfolio-analysis');
  useGetFeaturesEdge.updateData(getFeaturesEdgeOptions()!, (flags) => void (flags.socialPieAnalysesDisabled = true));
  await waitFor(() => expect(screen.queryByTestId('read-portfolio-analysis')).toBeNull());
  expect(screen.getByTestId('ai-analysis-personal-pie')).toBeTruthy();
});

test('an analysis that fails says so by its name: the customer may have invested meanwhile', async () => {
  useGetPortfolioAnalysis.setData({}, { consentAccepted: true });
  const { unmount } = renderInApp(<PieAnalysisSection pieId={1011} />);
  const button = await screen.findByTestId('ai-analysis-personal-pie');
  await session.service.control('answer', { path: '/rest/pie-analyses', status: 404 });
  fireEvent.click(button);
  await waitFor(() => expect(screen.getAllByText('Analyse this pie')).toHaveLength(2));
  await session.service.control('answer', { path: '/rest/pie-analyses' });
  unmount();
});

test.each([
  ['LIVE', 'ISA', true, false, true],
  ['DEMO', 'EQUITY', true, false, false],
  ['LIVE', 'CFD', true, false, false],
  ['LIVE', 'EQUITY', false, false, false],
  ['LIVE', 'EQUITY', true, true, false],
] as const)('%s %s, ready %s, switched off %s: offered %s', (type, tradingType, isReady, isDisabled, expected) => {
  expect(isPortfolioAnalysisEnabled(type, tradingType, isReady, isDisabled)).toBe(expected);
});

test('an analysis is shared as plain text', () => {
  const sections = [
    {
      headline: 'A',
      items: [
        { type: 'bullet', text: 'one' },
        { type: 'paragraph', text: 'two' },
      ],
    },
    { items: [{ type: 'bullet', text: 'three' }] },
  ];
  expect(getAiSectionsText(sections)).toBe('A\n• one\n\ntwo\n\n\n• three');
});
