import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { DismissableContainer, useDismissableContainerContext } from '@/core/ui/components/DismissableContainer';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { useAccountId } from '@/store/customer/customer';
import { getHasCooledDown, useShareLendingEstimatedIncome } from './estimated-income/estimatedIncome';
import { shareLendingEstimatedIncomeFlyout } from './shareLendingScreens';

/** Beneath what the customer holds: what lending it would bring. */
export function ShareLendingEstimatedIncomeOffer({ ticker }: { ticker: string }) {
  const income = useShareLendingEstimatedIncome(ticker);
  const accountId = useAccountId();
  if (income === undefined) return null;
  return (
    <DismissableContainer dismissible id={`share-lending-estimated-income-${accountId}`} dismissRecoveryStrategy={getHasCooledDown}>
      <Offer ticker={ticker} income={income} />
    </DismissableContainer>
  );
}

function Offer({ ticker, income }: { ticker: string; income: number }) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const dismiss = useDismissableContainerContext();
  return (
    <PressableCard
      flexDirection="row"
      alignItems="center"
      gap={10}
      paddingLeft={20}
      paddingRight={10}
      paddingVertical={10}
      borderRadius={20}
      marginTop={10}
      marginHorizontal={InstrumentScreenPaddingHorizontal}
      backgroundColor="highlightBrand"
      onPress={shareLendingEstimatedIncomeFlyout.useOpen(() => ({ ticker }))}
      testID="share-lending-estimated-income"
    >
      <CoreView flex={1}>
        <PressableCardTitle>
          <CoreText.DescriptionRegular lineHeight="compact">
            {translate('share-lending.estimated-income.offer', { amount: format(income) })}
          </CoreText.DescriptionRegular>
        </PressableCardTitle>
      </CoreView>
      <ItemCloseButton onPress={() => void dismiss()} testID="share-lending-estimated-income-close" />
    </PressableCard>
  );
}
