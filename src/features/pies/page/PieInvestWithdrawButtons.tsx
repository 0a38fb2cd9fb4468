import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { getOpenPieInvestWithdrawLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { PieId } from '@/core/schemas/pies';
import { CoreButton } from '@/core/ui/CoreButton';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { piesSlice } from '../piesSlice';
import { useHasPieValue, usePieResult } from '../pieStore';
import { PieButtonsWithActionValidation } from './PieButtonsWithActionValidation';

type Props = { pieId: PieId; sourceUI: string; containerWidth: number };

/** Money in and money out; what can't be taken out has no button. */
export function PieInvestWithdrawButtons({ pieId, sourceUI, containerWidth }: Props) {
  const translate = useTranslate();
  const isTextLarge = useIsTextLarge();
  const isOpeningInvest = useReduxState(selectIsLoading(getOpenPieInvestWithdrawLoader(pieId, 'invest')));
  const isOpeningWithdraw = useReduxState(selectIsLoading(getOpenPieInvestWithdrawLoader(pieId, 'withdraw')));
  const openInvest = useReduxAction(piesSlice.actions.openInvest);
  const openWithdraw = useReduxAction(piesSlice.actions.openWithdraw);
  // Cash that waits in the pie can be taken out too.
  const hasCash = (usePieResult(pieId)?.cash ?? 0) > 0;
  const hasValue = useHasPieValue(pieId) || hasCash;
  return (
    <PieButtonsWithActionValidation
      pieId={pieId}
      containerWidth={containerWidth}
      layoutOrientation={containerWidth <= SmallPhoneWidthThreshold || isTextLarge ? 'vertical' : 'horizontal'}
      primaryButtonText={translate('AutoInvest.addTakeOutFunds.add')}
      primaryButtonOnPress={() => openInvest({ pieId, sourceUI })}
      primaryButtonLoading={isOpeningInvest}
      primaryButtonTestID="pie-invest-button"
      secondaryButtonText={translate('AutoInvest.addTakeOutFunds.takeOut')}
      secondaryButtonOnPress={() => openWithdraw({ pieId, sourceUI })}
      secondaryButtonLoading={isOpeningWithdraw}
      secondaryButtonTestID="pie-withdraw-button"
      isSecondaryButtonVisible={hasValue}
      PrimaryButtonPhone={CoreButton.Primary}
      SecondaryButtonPhone={CoreButton.Secondary}
    />
  );
}
