import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getAccountTradingType } from '@/store/customer/customer';

export type IsaAllowanceLearnMoreParams = { sourceUI: string };

/** What an ISA is good for, and how much a year may go into it. */
export const isaTaxYearAllowanceLearnMoreScreen = registerScreen<IsaAllowanceLearnMoreParams>({
  id: 'isaTaxYearAllowanceLearnMore',
  header: {
    getLabel: (translate) => translate('label.isa-allowance'),
    TitleComponent: lazy(() => import('./IsaAllowanceLearnMoreHeader').then((module) => module.IsaTaxYearAllowanceLearnMoreScreenTitle)),
    BackgroundComponent: lazy(() => import('./IsaAllowanceLearnMoreHeader').then((module) => module.HeaderBackground)),
    getNavigationButtonsColor: (colors) => colors.white,
  },
  getContentBackgroundColor: (colors) => colors.brandBackground,
  layouts: LayoutPresets.SingleColumn(['faq']),
  content: lazy(() =>
    import('./IsaTaxYearAllowanceLearnMoreScreenContent').then((module) => module.IsaTaxYearAllowanceLearnMoreScreenContent),
  ),
  onDidOpen: ({ sourceUI }) =>
    AmplitudeLogger.logEvent('isa-allowance-info-opened', { accountTradingType: getAccountTradingType(), sourceUI }),
});
