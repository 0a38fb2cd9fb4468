import type { ReactNode } from 'react';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { HorizontalSeparator } from '@/core/ui/separators';

export const HoldingRowHeight = 80;
const AVATAR_SIZE = 50;

type Props = Pick<CoreViewProps, 'onPress' | 'onLongPress' | 'onLayout' | 'testID'> & {
  avatar: ReactNode;
  name: ReactNode;
  value?: ReactNode;
  amount?: ReactNode;
  result?: ReactNode;
  hideBottomSeparator?: boolean;
  /** Opened beside the list. */
  isSelected?: boolean;
  /** Beneath the texts. */
  children?: ReactNode;
};

/** What somebody has of something, and how it has done: a holding, or a pie. */
export function HoldingRow({ avatar, name, value, amount, result, hideBottomSeparator, isSelected, children, ...props }: Props) {
  const isTextLarge = useIsTextLarge();
  // Where texts are large, each has a line of its own.
  const line = isTextLarge ? ({ gap: 2 } as const) : ({ flexDirection: 'row', alignItems: 'center', gap: 10 } as const);
  return (
    <CoreView
      {...props}
      minHeight={HoldingRowHeight}
      paddingHorizontal={20}
      paddingVertical={14}
      flexDirection="row"
      alignItems={children || isTextLarge ? 'flex-start' : 'center'}
      gap={10}
      backgroundColor={isSelected ? 'highlightBrand' : 'mainBackground'}
      hoverPressBaseColor="hover"
    >
      {avatar}
      <CoreView flex={1} minHeight={AVATAR_SIZE} justifyContent="center" gap={2}>
        <CoreView {...line}>
          <CoreView flex={isTextLarge ? 'unset' : 1}>{name}</CoreView>
          {value}
        </CoreView>
        <CoreView {...line} justifyContent="space-between" minHeight={20}>
          {amount}
          {result}
        </CoreView>
        {children}
      </CoreView>
      <HorizontalSeparator position="absolute" left={20} right={20} bottom={0} hidden={hideBottomSeparator} />
    </CoreView>
  );
}
