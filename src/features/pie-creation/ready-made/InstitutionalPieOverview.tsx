/*
 * Composes the page of one variant of a ready-made pie from two requests, one for its group and
 * one for the variant itself. The sections are laid out at once and each shows its own skeleton or
 * gap until the variant arrives, so the page doesn't wait as a whole. The group serves the variant
 * picker and the logging params only. Choosing a variant is reported through `onVariantSelected`;
 * the page keeps no selection and shows whichever `pieId` it is given.
 */
import { useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { EmptyArray, EmptyObject } from '@/core/util/empty';
import { useGetInstitutionalPie, useGetInstitutionalPieGroup } from '@/features/pies/institutionalPieEndpoints';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import type { InstitutionalPie } from '@/features/pies/pieSchemas';
import { PieSize } from '@/features/pies/pieSizes';
import { getInstitutionalPieLoggingParams } from '../institutionalPieLogging';
import { findMostTellingReturn } from './averageAnnualReturns';
import { InstitutionalPieAboutSection } from './InstitutionalPieAboutSection';
import { InstitutionalPieAverageAnnualReturnTable } from './InstitutionalPieAverageAnnualReturnTable';
import { InstitutionalPieComposition } from './InstitutionalPieComposition';
import { InstitutionalPieHoldingsList } from './InstitutionalPieHoldingsList';
import { InstitutionalPieStat } from './InstitutionalPieStat';
import { InstitutionalPieVariantPicker } from './InstitutionalPieVariantPicker';
import { useMovingSlices } from './useMovingSlices';

type Props = {
  /**
   * Has to be the group that `pieId` belongs to: the two are requested separately and nothing here
   * compares them.
   */
  pieGroupId: number;
  /** The variant on display. */
  pieId: number;
  sourceUI: string;
  /**
   * The tag carries its id as a string, whereas `pieId` is a number, so the caller has to convert
   * it before passing it back.
   */
  onVariantSelected?: (tag: { id: string }) => void;
  bottomActionsProps?: BottomActionsProps;
};

/** A ready-made pie: what it has returned, what it costs and risks, what it holds, and who makes it. */
export function InstitutionalPieOverview({ pieGroupId, pieId, sourceUI, onVariantSelected, bottomActionsProps }: Props) {
  // Its failure doesn't replace the page: without a group the picker is left out and the rest is
  // shown as usual.
  const { data: pieGroup } = useGetInstitutionalPieGroup({ path: { groupId: pieGroupId }, query: {} });
  const { data, error, isLoading, refresh } = useGetInstitutionalPie({ path: { pieId }, query: {} });
  // Turns null into undefined, which is what the optional props of the sections accept.
  const pie = data ?? undefined;
  // Only an error with nothing to show takes over the page. If a refresh fails while a pie is
  // held, that pie stays on display.
  if (error && !pie) return <Retry onRetry={refresh} isLoading={isLoading} />;
  // Empty until the group is there, since the params are made from it.
  const loggingParams = pieGroup ? getInstitutionalPieLoggingParams(pieGroup, pieId, sourceUI) : EmptyObject;
  return (
    <CoreScrollView bottomActionsProps={bottomActionsProps} contentContainerStyle={{ paddingTop: 10, gap: 10 }}>
      <Hero pie={pie} />
      <Stats pie={pie} isLoading={isLoading} />
      {pieGroup && <InstitutionalPieVariantPicker {...{ pieGroup, pieId, sourceUI, onVariantSelected }} />}
      <InstitutionalPieHoldingsList holdings={pie?.holdings} sourceUI={sourceUI} />
      {/* A young one has none yet. */}
      {(!pie || pie.averageAnnualReturns) && (
        <InstitutionalPieAverageAnnualReturnTable
          averageAnnualReturns={pie?.averageAnnualReturns}
          providerName={pie?.providerName}
          loggingParams={loggingParams}
        />
      )}
      <InstitutionalPieComposition assetTypes={pie?.assetTypes} />
      <InstitutionalPieAboutSection providerName={pie?.providerName} />
    </CoreScrollView>
  );
}

/**
 * The large chart with the most telling return in its middle. Before the pie arrives it is drawn
 * with no slices, an empty middle and a label that counts 0 holdings.
 */
function Hero({ pie }: { pie?: InstitutionalPie }) {
  const translate = useTranslate();
  // The same single decimal is asked for when choosing the colour, where the value is first
  // multiplied by 100: 0.0512 goes in as 5.12 and is written as 5.1%.
  const format = usePercentFormatter('const-precision', 1, 'exceptZero');
  // Runs on every render, loading or not, as hooks must. The shared empty array spares it a new
  // list each time while there are no holdings.
  const slices = useMovingSlices(pie?.holdings ?? EmptyArray);
  const telling = findMostTellingReturn(pie);
  return (
    <PieCompositionOverview
      slices={slices}
      size={PieSize.Large}
      renderAllSlicesAsBalanced
      alignSelf="center"
      aria-label={translate('pie.composition.label', { count: pie?.holdings.length ?? 0 })}
    >
      {telling && (
        <CoreView alignItems="center" gap={4} paddingHorizontal={10} testID="ready-made-pie-return">
          <CoreText.Heading plain monospacedDigits lineHeight="compact" color={getThemeColorNameForNumber(telling.value * 100, 1, 'text1')}>
            {format(telling.value)}
          </CoreText.Heading>
          <CoreText.DescriptionLight lineHeight="compact" color="text2" textAlign="center">
            {translate(`create-pie.ready-made.return.${telling.key}`)}
          </CoreText.DescriptionLight>
        </CoreView>
      )}
    </PieCompositionOverview>
  );
}

/**
 * Cost and beta side by side, each with an explanation on press. `isLoading` is passed along with
 * the value, so that a stat can tell a figure still on its way from one that the pie doesn't have.
 */
function Stats({ pie, isLoading }: { pie?: InstitutionalPie; isLoading: boolean }) {
  const translate = useTranslate();
  // The cost is a fraction, so a `ter` of 0.0019 is written as 0.19%; two decimals keep such small
  // costs apart.
  const formatCost = usePercentFormatter('const-precision', 2);
  // A beta of 0 is a figure like any other. Only null and undefined leave the stat without a
  // value, hence the comparison with null below and not a test for truth.
  const formatBeta = useNumberFormatter('const-precision', 2);
  const explainCost = infoFlyout.useOpen(() => ({
    title: translate('institutional-pie.stat.cost'),
    text: translate('institutional-pie.stat.cost.description'),
  }));
  const explainBeta = infoFlyout.useOpen(() => ({
    title: translate('institutional-pie.stat.beta'),
    text: translate('institutional-pie.stat.beta.description'),
  }));
  return (
    <CoreView flexDirection="row" justifyContent="center" flexWrap="wrap" columnGap={20} rowGap={10} paddingHorizontal={20} marginTop={5}>
      <InstitutionalPieStat
        descriptionLocalizationKey="institutional-pie.stat.cost"
        value={pie && formatCost(pie.ter)}
        isLoading={isLoading}
        onPress={explainCost}
      />
      <InstitutionalPieStat
        descriptionLocalizationKey="institutional-pie.stat.beta"
        value={pie?.beta == null ? undefined : formatBeta(pie.beta)}
        isLoading={isLoading}
        onPress={explainBeta}
      />
    </CoreView>
  );
}
