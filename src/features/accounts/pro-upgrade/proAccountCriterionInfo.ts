/*
 * Opens a flyout that explains one of two criteria, with amounts written in pounds for the
 * customer's language.
 */
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';

const ProUpgradeCriteriaTenThousandAmount = 10_000;
const ProUpgradeCriteriaFiftyThousandAmount = 50_000;
/**
 * In euros, unlike the two amounts above, which are formatted as GBP.
 */
export const ProUpgradePortfolioAmountInEuro = 500_000;

/** What counts for a criterion. */
export function showProAccountApplicationCriterionInfo(
  criterion: 'significant-trades' | 'financial-instruments',
  translate: Translate,
  languageCode: string,
): void {
  const format = NumberFormatters.localised.currency.integer(languageCode, 'GBP');
  // Only the description for trades is given amounts. 'financial-instruments' takes its title from
  // 'pro-upgrade.criteria.portfolio.title' and its text without values.
  const isTrades = criterion === 'significant-trades';
  const values = { tenThousand: format(ProUpgradeCriteriaTenThousandAmount), fiftyThousand: format(ProUpgradeCriteriaFiftyThousandAmount) };
  void informationFlyout.open({
    title: translate(`pro-upgrade.criteria.${isTrades ? 'trades' : 'portfolio'}.title`),
    message: translate(`pro-upgrade.${criterion}.description`, isTrades ? values : undefined),
  });
}
