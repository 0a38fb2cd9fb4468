import { useTranslate } from '@/core/l10n/useTranslate';
import { NoticeTile } from '@/core/ui/components/NoticeTile';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { usePortfolioTransfersDisclaimer } from '../transferRules';

/** Why the customer can't move anything yet. */
export function TransfersDisclaimer() {
  const translate = useTranslate();
  const disclaimer = usePortfolioTransfersDisclaimer();
  return disclaimer ? <NoticeTile description={translate(`portfolio-transfer.disclaimer.${disclaimer}`)} /> : null;
}

/** Why an ISA's shares can't move as they are. */
export function IsaInSpecieRollOut({ onLinkPress }: Pick<CoreTextProps, 'onLinkPress'>) {
  const translate = useTranslate();
  return (
    <CoreText.FinePrint textAlign="center" lineHeight="compact" color="text2" onLinkPress={onLinkPress}>
      {translate('portfolio-transfer.stocks-rollout')}
    </CoreText.FinePrint>
  );
}
