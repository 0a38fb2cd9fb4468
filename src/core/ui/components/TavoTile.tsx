import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import type { ColorCode } from '../palettes';

export type TavoTileProps = { label: string; labelColor?: ColorCode; style?: StyleProp<ViewStyle>; onInfoButtonPress?: () => void };

/** A small card with its name above what it holds. */
export function TavoTile({ label, labelColor, style, onInfoButtonPress, children }: TavoTileProps & { children?: ReactNode }) {
  return (
    <CoreView borderRadius={10} padding={15} backgroundColor="altBackground" style={style}>
      <CoreText.Caption plain weight={500} lineHeight="compact" textAlign="center" color={labelColor ?? 'text2'}>
        {label}
      </CoreText.Caption>
      <CoreView minHeight={35} alignItems="center" justifyContent="center">
        {children}
      </CoreView>
      {onInfoButtonPress && (
        <CoreButton.Icon
          position="absolute"
          right={0}
          bottom={0}
          height={32}
          icon="info-small"
          iconSize={16}
          iconColor="strongStroke"
          onPress={onInfoButtonPress}
        />
      )}
    </CoreView>
  );
}
