import { memo, useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import type { PotType } from '@/core/schemas/wallets';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { ListItem, type ListItemProps } from '@/core/ui/ListItem';
import { getWalletBalance } from './wallets';
import { getWallet } from './walletsSlice';

type Props = Pick<ListItemProps, 'description' | 'rightButtonText' | 'onRightButtonPress' | 'RightButtonComponent' | 'bottomSeparator'> & {
  currencyCode: string;
  selected?: boolean;
  isValueFaded?: boolean;
  potType: PotType;
  onPress?: (currencyCode: string) => void;
};

/** What a pot holds in one currency. */
export const CurrencyWalletListItem = memo(function CurrencyWalletListItem({
  currencyCode,
  selected,
  isValueFaded,
  potType,
  onPress,
  ...row
}: Props) {
  const wallet = useReduxState((state: Parameters<typeof getWallet>[0]) => getWallet(state, currencyCode));
  const format = useCurrencyFormatter('precision-2', currencyCode);
  const balance = wallet && getWalletBalance(wallet, potType);
  const Picture = useMemo(() => () => <CurrencyAvatar currencyCode={currencyCode} size={32} round />, [currencyCode]);
  return (
    <ListItem.Master
      {...row}
      id={currencyCode}
      title={currencyCode}
      LeftColumnContentComponent={Picture}
      rightText={balance === undefined ? '–' : format(balance)}
      rightTextColor={isValueFaded ? 'text2' : (balance ?? 0) < 0 ? 'negative' : 'text1'}
      rightTextMonospacedDigits
      selected={selected}
      onPress={onPress}
      testID={`currency-wallet-${currencyCode}`}
    />
  );
});
