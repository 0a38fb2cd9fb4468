/*
 * Turns the type code of a pie event into an icon on a coloured ground. A table gives each known
 * type its picture and colour; the component looks the code up there and passes the margins it was
 * given on to the icon.
 */
import type { CoreViewProps, MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorName } from '@/core/ui/palettes';

const icons: Partial<Record<string, [icon: string, color: ColorName]>> = {
  DIVIDEND_DEPOSIT: ['pie-history-dividend-reinvested', 'positive'],
  CASHBACK_DEPOSIT: ['pie-history-cashback-received', 'positive'],
  SPARE_CHANGE_DEPOSIT: ['pie-history-spare-change', 'positive'],
  AUTOINVEST_DEPOSIT: ['pie-history-autoinvest', 'positive'],
  MANUAL_DEPOSIT: ['pie-history-deposit', 'positive'],
  IMPORT_STOCKS: ['pie-history-import', 'positive'],
  BUY_STOCKS: ['pie-history-bought', 'positive'],
  SELL_STOCKS: ['pie-history-sold', 'brand'],
  WITHDRAW: ['pie-history-withdraw', 'brand'],
  EXPORT_STOCKS: ['pie-history-export', 'brand'],
  REBALANCE: ['pie-history-rebalance', 'overnight'],
  EDIT_HOLDINGS: ['pie-history-holdings-edited', 'overnight'],
  UPDATE_HOLDINGS: ['pie-history-update-accepted', 'overnight'],
};

/**
 * The loading skeletons take this as the diameter of their circles, so a change here moves both
 * together.
 */
export const PieHistoryEventIconSize = 24;

export function PieHistoryEventIcon({ type, ...margins }: { type: string } & Pick<CoreViewProps, MarginKey>) {
  // The type is a free string, so a code without an entry must get a pair here too, or the
  // destructuring would throw on undefined.
  const [icon, color] = icons[type] ?? ['pie-history-generic-info', 'overnight'];
  return (
    <Icon
      name={icon}
      size={18}
      color="invertedText"
      containerSize={PieHistoryEventIconSize}
      backgroundColor={color}
      aria-hidden
      {...margins}
    />
  );
}
