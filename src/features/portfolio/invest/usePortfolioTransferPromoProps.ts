/*
 * Supplies the props of the transfer promo for an empty portfolio, or undefined when it is not to
 * be offered. Being offered and being allowed are separate questions, and the second is put off
 * until the press.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PromoProps } from '@/core/ui/components/Promo';
import { TransferInSmallImage } from '@/core/ui/images/moneyImages';
import { incomingPortfolioTransferIntroScreen } from '@/features/portfolio-transfers/incomingTransferScreens';
import { useCanCreatePortfolioTransfers, useShouldShowPortfolioTransfersPromo } from '@/features/portfolio-transfers/transferRules';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';

const sourceUI = 'empty-portfolio';

/** To bring holdings from another broker. */
export function usePortfolioTransferPromoProps(): PromoProps | undefined {
  const translate = useTranslate();
  const isOffered = useShouldShowPortfolioTransfersPromo();
  const canCreate = useCanCreatePortfolioTransfers();
  if (!isOffered) return undefined;
  return {
    id: 'portfolio-transfer-empty-portfolio',
    ImageComponent: TransferInSmallImage,
    text: translate('promo.portfolio-transfer.title'),
    buttonText: translate('promo.portfolio-transfer.button'),
    // The button stays active for an account that cannot create transfers yet. The press then goes
    // to the handler for inactive accounts instead of the intro screen.
    onPress: () =>
      canCreate ? incomingPortfolioTransferIntroScreen.open({ sourceUI }) : handleForbiddenActionForInactiveAccount('portfolio-transfers'),
  };
}
