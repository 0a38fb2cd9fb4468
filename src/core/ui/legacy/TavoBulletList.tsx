/*
 * Lists texts as rows, each with a bullet in front.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Bullet } from '@/core/util/symbols';
import { CoreView } from '../CoreView';
import { LegacyText, type LegacyTextProps } from './LegacyText';

type Props = { items: readonly string[]; textProps?: LegacyTextProps; containerStyle?: StyleProp<ViewStyle> };

/**
 * The item's text is its key, so items must differ from one another. flex: 1 keeps wrapped lines
 * beside the bullet instead of under it.
 */
export const TavoBulletList = ({ items, textProps, containerStyle }: Props) => (
  <CoreView style={containerStyle}>
    {items.map((item) => (
      <CoreView key={item} flexDirection="row">
        <LegacyText {...textProps}>{`  ${Bullet}  `}</LegacyText>
        <LegacyText {...textProps} style={[textProps?.style, { flex: 1 }]}>
          {item}
        </LegacyText>
      </CoreView>
    ))}
  </CoreView>
);
