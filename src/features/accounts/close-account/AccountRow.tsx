import type { TradingType } from '@/core/schemas/accountKinds';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';

type Props = { tradingType: TradingType; onPress?: PressAction; isLast: boolean; testID?: string };

/** An account in a list; with an arrow where a press leads to it. */
export const AccountRow = ({ tradingType, onPress, isLast, testID }: Props) => (
  <CoreView paddingLeft={DefaultScrollViewPadding} onPress={onPress} testID={testID}>
    <CoreRow minHeight={useHeightWithText(56)} paddingRight={DefaultScrollViewPadding} justifyContent="space-between">
      <TradingTypeLogo tradingType={tradingType} type="short-horizontal-small" />
      {onPress && <Icon name="direction-direction-forward-thickness-default" size={16} color="altIcon" />}
    </CoreRow>
    {!isLast && <HorizontalSeparator marginLeft={42} />}
  </CoreView>
);
