import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import type { PieId } from '@/core/schemas/pies';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { maybeSwitchToLiveTradingAccount } from '@/store/session/switchToSupportedAccount';
import { fetchPie } from './fetchPies';
import { pieAutoInvestScreen } from './pieAutoInvestScreen';
import { pieScreen } from './pieScreen';
import { getPieRecurringPayment } from './pieStore';

type AutoInvest = { pieId: PieId; sourceUI: string; isUserInitiated: boolean };

/** To the pie's plan, or to the pie where it has none. Who hasn't asked for it hears of no failure. */
export async function navigateToPieAutoInvestScreen({ pieId, sourceUI, isUserInitiated }: AutoInvest): Promise<void> {
  if (isUserInitiated) startGlobalLoader('with-mask');
  const fetched = await fetchPie(pieId);
  if (isUserInitiated) stopGlobalLoader('with-mask');
  if (!fetched.ok) return isUserInitiated ? fetched.error.handle() : undefined;
  if (getPieRecurringPayment(pieId)) await pieAutoInvestScreen.open({ pieId, sourceUI });
  else await pieScreen.open({ pieId, sourceUI }, { strategy: 'modal' });
}

type PieLink = { id?: string; tradingType?: string; navigation?: string; sourceUI: string };

/** Opens the customer's own pie in the real-money account of that type; "autoinvest" leads to its investment plan. */
export async function openPieFromLink({ id, tradingType, navigation, sourceUI }: PieLink): Promise<void> {
  const pieId = Number.parseInt(id ?? '', 10);
  const account = TradingTypeSchema.safeParse(tradingType);
  if (Number.isNaN(pieId) || !account.success || !(await maybeSwitchToLiveTradingAccount(account.data))) return;
  if (navigation === 'autoinvest') await navigateToPieAutoInvestScreen({ pieId, sourceUI, isUserInitiated: false });
  else await pieScreen.open({ pieId, sourceUI }, { strategy: 'modal' });
}
