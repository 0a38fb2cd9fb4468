/*
 * Shows how much of the tax exemption is left, or invites to create an order when there is none.
 * The tile reads the tax overview itself and picks one of four states: retry, placeholder,
 * remaining amount or invitation. The retry box is exported, as the documents of the same screen
 * use it too.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { TaxExemptionMsImage } from '@/core/ui/images/moneyImages';
import { getLimitsDisplayedProgress } from '@/core/ui/limitsProgress';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { Retry, type RetryProps } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { round } from '@/core/util/rounding';
import { taxExemptionDetailsScreen } from '../taxExemptionScreens';
import { useGetTaxOverview } from '../taxOverviewEndpoints';

/**
 * The caller's props are spread last, so they can replace the layout given here as well as add the
 * handler.
 */
export const TaxOverviewRetry = (props: RetryProps) => (
  <Retry flex="unset" padding={20} minHeight={130} borderRadius={20} backgroundColor={useColors().altBackground} {...props} />
);

/**
 * Three bones for the label, the amount and the bar, about as they lie in the loaded tile, so that
 * little moves when the data fades in.
 */
const Placeholder = () => (
  <CoreView gap={10}>
    <Skeleton.Bone width="45%" height={14} />
    <Skeleton.Bone width="35%" height={22} />
    <Skeleton.Bone width="100%" height={10} />
  </CoreView>
);

/** What may still be earned free of tax; without an order the way to one. */
export function TaxOverviewExemptionTile() {
  const { data: overview, isLoading, isLoadingWithNoData, refresh } = useGetTaxOverview({});
  const exemption = overview?.exemption;
  // An overview that is already there stays on screen when a refresh fails; the retry box is for
  // having nothing to show and nothing on its way.
  if (!overview && !isLoadingWithNoData) return <TaxOverviewRetry isLoading={isLoading} onRetry={refresh} />;
  // A limit of 0 counts as no order and leads to the invitation. The assertion on the overview
  // holds because a limit can only come from an overview that is there.
  return (
    <CoreView padding={20} borderRadius={20} backgroundColor="altBackground" testID="tax-exemption-tile">
      <CoreAnimations.FadeInOut condition={overview !== null} FalseComponent={Placeholder}>
        {exemption?.limit ? <Rest {...exemption} taxYear={overview!.taxYear} /> : <Invitation />}
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

/**
 * The remaining amount is limit minus used, rounded to cents because the subtraction can leave a
 * tail: 1000 - 999.9 gives slightly more than 0.1. It stops at 0, so with a limit of 1000 and
 * 1000.50 used the rest reads 0, while the used amount is still shown in full.
 */
function Rest({ limit, used, taxYear }: { limit: number; used: number; taxYear: number }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  // Shared by the row of labels and the row of amounts, so that the two line up. The const
  // assertion keeps the literal types, which plain strings would lose.
  const row = { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'baseline', gap: 12 } as const;
  return (
    <>
      <CoreView {...row}>
        <CoreText.DescriptionLight lineHeight="compact" color="text2" flexShrink={1}>
          {translate('tax-exemption.still-free', { year: String(taxYear) })}
        </CoreText.DescriptionLight>
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {translate('tax-exemption.used')}
        </CoreText.DescriptionLight>
      </CoreView>
      <CoreView {...row}>
        <ValueText Text={CoreText.Subheading} monospacedDigits lineHeight="compact" flexShrink={1} testID="tax-exemption-rest">
          {format(Math.max(0, round(limit - used, 2)))}
        </ValueText>
        <ValueText Text={CoreText.DescriptionRegular} monospacedDigits lineHeight="compact">
          {format(used)}
        </ValueText>
      </CoreView>
      <ProgressBar
        thickness="chonky"
        marginTop={14}
        backgroundColor="skeleton"
        progress={getLimitsDisplayedProgress(used, limit)}
        aria-label={translate('tax-exemption.used')}
      />
    </>
  );
}

function Invitation() {
  const translate = useTranslate();
  // The source names this button, which sets it apart from the section header that opens the same
  // screen.
  return (
    <CoreRow gap={12}>
      <CoreView flex={1} gap={5}>
        <CoreText.ContentStrong lineHeight="compact">{translate('tax-exemption.promo.title')}</CoreText.ContentStrong>
        <CoreText.DescriptionLight lineHeight="compact">{translate('tax-exemption.promo.description')}</CoreText.DescriptionLight>
        <CoreButton.PrimarySmall
          text={translate('tax-exemption.promo.button')}
          alignSelf="flex-start"
          marginTop={10}
          onPress={taxExemptionDetailsScreen.useOpen({ sourceUI: 'tax-overview-exemption-section-promo' })}
          testID="create-tax-exemption"
        />
      </CoreView>
      <TaxExemptionMsImage forceDimensions={{ width: 110, height: 110 }} />
    </CoreRow>
  );
}
