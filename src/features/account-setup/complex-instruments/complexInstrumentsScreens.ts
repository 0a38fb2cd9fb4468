import { AmplitudeLogger } from '@/core/analytics/amplitude';
import type { Translate } from '@/core/l10n/translate';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ComplexInstrumentsAppropriatenessTestScreenIdMap as ids, ComplexInstrumentsTestScreenIds } from './complexInstrumentsScreenIds';
import { type ComplexInstrumentsTestMetadata, determineTestTypeLocalizationKey } from './complexInstrumentsTestMetadata';

type Params = { testMetadata: ComplexInstrumentsTestMetadata };

const getLabel = (translate: Translate, { testMetadata }: Params) => translate(determineTestTypeLocalizationKey(testMetadata.testType));

export const complexInstrumentsAppropriatenessTestIntroScreen = registerScreen<Params>({
  id: ids.Intro,
  header: { getLabel },
  layouts: LayoutPresets.SingleColumn(ComplexInstrumentsTestScreenIds),
  async onWillOpen({ testMetadata }) {
    const { testType, deadline, sourceUI } = testMetadata;
    AmplitudeLogger.logEvent('complex-instruments-appropriateness-test-start', { testType, deadline, sourceUI });
    const { prefetchTestData } = await import('./testRun');
    return { continue: await prefetchTestData(testMetadata) };
  },
  onDidOpen: ({ testMetadata: { sourceUI } }) => AmplitudeLogger.logEvent('complex-instruments-appropriateness-test-intro', { sourceUI }),
  content: lazy(() => import('./TestIntroScreenContent').then((module) => module.ComplexInstrumentsAppropriatenessTestIntroScreenContent)),
});

export const complexInstrumentsAppropriatenessTestQuestionStepScreen = registerScreen<Params & { questionIndex: number }>({
  id: ids.Question,
  header: {
    getTitle: getLabel,
    BackgroundComponent: lazy(() =>
      import('./TestProgressHeader').then((module) => module.ComplexInstrumentsAppropriatenessTestProgressHeader),
    ),
  },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('./TestQuestionScreenContent').then((module) => module.ComplexInstrumentsAppropriatenessTestQuestionScreenContent),
  ),
});

export const complexInstrumentsAppropriatenessTestFailScreen = registerScreen<
  Params & { cooldown: string; /** Nobody has failed just now. */ isStartOfFlow: boolean }
>({
  id: ids.Fail,
  header: { getLabel },
  // A layout's own screen comes first.
  layouts: LayoutPresets.SingleColumn([ids.Fail, ids.Intro, ids.Question, ids.Pass]),
  content: lazy(() =>
    import('./TestOutcomeScreenContents').then((module) => module.ComplexInstrumentsAppropriatenessTestFailScreenContent),
  ),
});

export const complexInstrumentsAppropriatenessTestPassScreen = registerScreen<Params>({
  id: ids.Pass,
  header: { getLabel },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() =>
    import('./TestOutcomeScreenContents').then((module) => module.ComplexInstrumentsAppropriatenessTestPassScreenContent),
  ),
});
