import { type ReactNode, createContext, useContext, useMemo, useState } from 'react';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { recordEntries } from '@/core/util/collections';
import type { PercentChangeRule, PriceAlert } from '../priceAlertSchemas';

export const PriceAlertTabs = ['price-target', 'percent-change'] as const;
export type PriceAlertTab = (typeof PriceAlertTabs)[number];

/** What the customer has entered, on both tabs. */
type Entries = {
  isRecurring: boolean;
  selectedTab: PriceAlertTab;
  'price-target': { rule: 'target'; targetPrice?: number };
  /** `shouldKeepAlertCurrentRefPrice`: an edited alert goes on measuring from where it began. */
  'percent-change': { rule: PercentChangeRule; deviation?: number; shouldKeepAlertCurrentRefPrice?: boolean };
};

type Inputs = {
  ticker: string;
  /** The one that is edited. */
  alert?: PriceAlert;
  direction: TradingDirection;
  note?: string;
  /** Of now, on the side that the alert watches. */
  price?: number;
};

const emptyEntries: Entries = {
  isRecurring: false,
  selectedTab: 'price-target',
  'price-target': { rule: 'target' },
  'percent-change': { rule: 'within_one_hour' },
};

function getInitialEntries(alert: PriceAlert | undefined): Entries {
  if (!alert) return emptyEntries;
  const { isRecurring } = alert;
  return alert.rule === 'target'
    ? { ...emptyEntries, isRecurring, 'price-target': { rule: 'target', targetPrice: alert.targetPrice } }
    : {
        ...emptyEntries,
        isRecurring,
        selectedTab: 'percent-change',
        'percent-change': { rule: alert.rule, deviation: alert.deviation, shouldKeepAlertCurrentRefPrice: true },
      };
}

/** What is sent, and what keeps it from being sent. */
export function buildPriceAlertRequest(
  { isRecurring, selectedTab, 'price-target': { targetPrice }, 'percent-change': change }: Entries,
  { ticker, alert, direction, note, price }: Inputs,
) {
  const isTarget = selectedTab === 'price-target';
  const amounts = isTarget ? { rule: 'target' as const, targetPrice } : { rule: change.rule, deviation: change.deviation };
  const body = { instrumentCode: ticker, direction, isRecurring, note: note?.trim() || undefined, ...amounts };
  const alterRefPrice =
    !isTarget && !(change.shouldKeepAlertCurrentRefPrice && alert?.rule === change.rule && alert.direction === direction);
  const hasChanged =
    !alert || alterRefPrice || recordEntries(body).some(([name, value]) => (alert as Partial<typeof body>)[name] !== value);
  const problem = !(isTarget ? targetPrice : change.deviation)
    ? ('price-alert.problem.empty' as const)
    : !hasChanged
      ? ('price-alert.problem.unchanged' as const)
      : isTarget && targetPrice === price
        ? ('price-alert.problem.reached' as const)
        : undefined;
  return { body, alterRefPrice, problem };
}

const ignore = () => {};

const CreateOrEditPriceAlertPayloadContext = createContext({
  ...emptyEntries,
  ticker: '',
  request: undefined as ReturnType<typeof buildPriceAlertRequest> | undefined,
  canSubmitChanges: false,
  /** Turns it over. */
  changeIsRecurring: ignore,
  changeTab: ignore as (tab: PriceAlertTab) => void,
  changeTargetPrice: ignore as (targetPrice: number | undefined) => void,
  changeDeviation: ignore as (deviation: number | undefined) => void,
  changeRule: ignore as (rule: PercentChangeRule) => void,
  changeShouldKeepCurrentPrice: ignore as (shouldKeep: boolean) => void,
});

export const useCreateOrEditPriceAlertContext = () => useContext(CreateOrEditPriceAlertPayloadContext);

export function CreateOrEditPriceAlertPayloadProvider({ children, ...inputs }: Inputs & { children: ReactNode }) {
  const initial = useMemo(() => getInitialEntries(inputs.alert), [inputs.alert]);
  // What the customer leaves alone follows the alert: another device may change it meanwhile.
  const [changes, setChanges] = useState<Partial<Entries>>({});
  const entries = { ...initial, ...changes };
  const operations = useMemo(() => {
    const change = (getChanges: (current: Entries) => Partial<Entries>) =>
      setChanges((before) => ({ ...before, ...getChanges({ ...initial, ...before }) }));
    const changePercentChange = (entered: Partial<Entries['percent-change']>) =>
      change((current) => ({ 'percent-change': { ...current['percent-change'], ...entered } }));
    return {
      changeIsRecurring: () => change(({ isRecurring }) => ({ isRecurring: !isRecurring })),
      changeTab: (selectedTab: PriceAlertTab) => change(() => ({ selectedTab })),
      changeTargetPrice: (targetPrice: number | undefined) => change(() => ({ 'price-target': { rule: 'target', targetPrice } })),
      changeDeviation: (deviation: number | undefined) => changePercentChange({ deviation }),
      changeRule: (rule: PercentChangeRule) => changePercentChange({ rule }),
      changeShouldKeepCurrentPrice: (shouldKeepAlertCurrentRefPrice: boolean) => changePercentChange({ shouldKeepAlertCurrentRefPrice }),
    };
  }, [initial]);
  const request = buildPriceAlertRequest(entries, inputs);
  return (
    <CreateOrEditPriceAlertPayloadContext
      value={{ ...entries, ...operations, ticker: inputs.ticker, request, canSubmitChanges: request.problem === undefined }}
    >
      {children}
    </CreateOrEditPriceAlertPayloadContext>
  );
}
