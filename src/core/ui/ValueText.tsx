import type { ComponentType } from 'react';
import { CoreText, type CoreTextProps } from './CoreText';

type Props = Omit<CoreTextProps, 'children'> & { Text?: ComponentType<CoreTextProps>; children?: string };

/** A value as it is written. Words wrap or end in dots; a figure keeps to its line and gets smaller: half an amount is a wrong one. */
export function ValueText({ Text = CoreText.Master, ...props }: Props) {
  const isFigure = !props.children?.includes(' ');
  const { numberOfLines = isFigure ? 1 : undefined } = props;
  return (
    <Text
      plain
      adjustsFontSizeToFit={numberOfLines === 1}
      minimumFontScale={isFigure ? undefined : 0.6}
      {...props}
      numberOfLines={numberOfLines}
    />
  );
}
