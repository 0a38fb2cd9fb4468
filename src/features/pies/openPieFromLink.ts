import { call } from '@/core/centralStore/effects';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { switchToSupportedAccount } from '@/store/session/switchToSupportedAccount';
import { fetchPie } from './fetchPies';
import { pieAutoInvestScreen } from './pieAutoInvestScreen';
import { pieScreen } from './pieScreen';
import { getPieRecurringPayment } from './pieStore';

type PieLink = { id?: string; tradingType?: string; navigation?: string; sourceUI: string };

/** Opens the customer's own pie in the real-money account of that type; "autoinvest" leads to its investment plan. */
export function* openPieFromLink({ id, tradingType, navigation, sourceUI }: PieLink) {
  const pieId = Number.parseInt(id ?? '', 10);
  const account = TradingTypeSchema.safeParse(tradingType);
  if (Number.isNaN(pieId) || !account.success || account.data === 'UNKNOWN') return;
  // One that is missing is introduced.
  const target = { targetAccountTypes: [account.data], canAssociateNewAccount: true, sourceUI: 'deep-link' } as const;
  if (!(yield* call(switchToSupportedAccount, target))) return;
  // The pie's own page also says what went wrong, and tries again.
  const hasPlan = navigation === 'autoinvest' && (yield* call(() => coverWhileSlow(fetchPie(pieId)))).ok && getPieRecurringPayment(pieId);
  if (hasPlan) yield* call(pieAutoInvestScreen.open, { pieId, sourceUI });
  else yield* call(pieScreen.open, { pieId, sourceUI }, { strategy: 'modal' });
}
