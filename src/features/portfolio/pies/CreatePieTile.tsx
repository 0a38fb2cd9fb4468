/*
 * Draws the tile that invites to create a first pie; a press anywhere on it opens the creation
 * flow. The description names the smallest amount that can be bought, in the account's currency.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DEFAULT_MIN_INSTRUMENT_BUY, useGetPieCreationLimits } from '@/features/instruments/pieCreationLimits';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';
import { StartWithPiesIcon } from '@/features/pie-creation/StartWithPiesIcon';

/** For somebody without a pie. */
export function EquityPortfolioTabCreatePieTile() {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('monetary-precision');
  // The limits are undefined until they are there, and the default amount takes their place so
  // that the text is complete from the first render. Only null or undefined falls back: a limit of
  // 0 would be shown as 0.
  const { data: limits } = useGetPieCreationLimits({});
  // The options are fixed here, and the press handler calls open without arguments, so the press
  // event is not mistaken for options.
  const { open } = useOpenCreatePie({ mode: 'choose-pie-type', sourceUI: 'portfolio-call-to-action', initialTab: 'institutional' });
  return (
    <CoreView
      marginHorizontal={20}
      marginBottom={20}
      minHeight={90}
      padding={15}
      gap={12}
      flexDirection="row"
      alignItems="flex-start"
      borderRadius={20}
      backgroundColor="altBackground"
      onPress={() => open()}
      testID="portfolio-create-pie-cta"
    >
      <StartWithPiesIcon />
      <CoreView flexShrink={1} gap={5}>
        <CoreText.ContentTitle lineHeight="compact">{translate('create-pie-cta.title')}</CoreText.ContentTitle>
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {translate('create-pie-cta.description', { amount: format(limits?.minInstrumentBuy ?? DEFAULT_MIN_INSTRUMENT_BUY) })}
        </CoreText.DescriptionLight>
      </CoreView>
    </CoreView>
  );
}
