import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';

/** Where the texts of a tile begin. */
const TEXT_START = DefaultScrollViewPadding + 50 + 15;

type Props = {
  isNew: boolean;
  onPress?: () => unknown;
  testID: string;
  /** Gets the colour that it lies on. */
  children: (backgroundColor: ColorCode) => ReactNode;
};

/** Tinted from edge to edge while it is new. */
export function NotificationRow({ isNew, onPress, testID, children }: Props) {
  const { highlightBrand, mainBackground } = useColors();
  const backgroundColor = isNew ? highlightBrand : mainBackground;
  return (
    <PressableCard
      paddingHorizontal={DefaultScrollViewPadding}
      paddingVertical={14}
      backgroundColor={backgroundColor}
      onPress={onPress}
      testID={testID}
    >
      {children(backgroundColor)}
      <HorizontalSeparator position="absolute" left={TEXT_START} right={0} bottom={0} />
    </PressableCard>
  );
}

/** What it says, and so what its press is called. Readers who don't see the tint hear that it is new. */
export function NotificationRowTitle({ isNew, children }: { isNew: boolean; children: ReactNode }) {
  const translate = useTranslate();
  return (
    <PressableCardTitle flex={1} gap={2}>
      {isNew && <CoreView role="img" aria-label={translate('notifications.new')} position="absolute" />}
      {children}
    </PressableCardTitle>
  );
}
