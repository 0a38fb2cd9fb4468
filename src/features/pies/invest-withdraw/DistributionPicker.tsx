import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxAction } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieDistributionType } from '@/core/schemas/pies';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { getFundDistributionTypeDescriptionKey, getFundDistributionTypeTitleKey } from '../auto-invest/fundDistributionTexts';
import { type PieInvestWithdrawMode, pieInvestWithdrawSlice } from './pieInvestWithdrawSlice';

const types: readonly PieDistributionType[] = ['SELF_BALANCING', 'BY_TARGETS', 'CUSTOM'];

type Props = {
  mode: PieInvestWithdrawMode;
  currentDistributionType: PieDistributionType;
  canChangeFundDistributionType: boolean;
  isLoading: boolean;
};

/** How the amount is split. */
export function DistributionPicker({ mode, currentDistributionType, canChangeFundDistributionType: canChange, isLoading }: Props) {
  const translate = useTranslate();
  const setDistributionType = useReduxAction(pieInvestWithdrawSlice.actions.setDistributionType);
  const direction = mode === 'invest' ? 'buy' : 'sell';
  const open = selectableList.useOpen(
    () => {
      AmplitudeLogger.logEvent(`pie-${mode}-fund-distribution-flyout-open`);
      return {
        title: translate('pies.invest.split.title'),
        items: types.map((type) => ({
          id: type,
          title: translate(getFundDistributionTypeTitleKey(type)) ?? '',
          description: translate(getFundDistributionTypeDescriptionKey(type, direction)),
        })),
        initialSelectedItemId: currentDistributionType,
        insertInitialSelectedItemAtTop: false,
        onItemSelect: (id) => setDistributionType(id as PieDistributionType),
      };
    },
    { preferredAlignment: 'end' },
  );
  return (
    <CoreRow
      justifyContent="center"
      minHeight={40}
      paddingHorizontal={20}
      onPress={open}
      disabled={!canChange || isLoading}
      testID="pie-distribution-picker"
    >
      {canChange && (
        <>
          <CoreText.ContentLight numberOfLines={1} adjustsFontSizeToFit flexShrink={1} lineHeight="compact">
            {translate('AutoInvest.fundDistribution')}{' '}
            <CoreText.ContentRegular color="brand">
              {translate(getFundDistributionTypeTitleKey(currentDistributionType))}
            </CoreText.ContentRegular>
          </CoreText.ContentLight>
          <Icon name="direction-direction-down-thickness-default" size={14} containerSize={30} color="icon" />
        </>
      )}
    </CoreRow>
  );
}
