import { memo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView, type CoreViewProps } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';

type Props = Pick<
  CoreViewProps,
  | 'alignItems'
  | 'backgroundColor'
  | 'borderTopLeftRadius'
  | 'borderTopRightRadius'
  | 'children'
  | 'justifyContent'
  | 'marginHorizontal'
  | 'marginTop'
  | 'onLayout'
  | 'paddingHorizontal'
  | 'style'
  | 'testID'
> & {
  /** Lies over the bottom edge of its parent, whose content leaves room for it. */
  docked?: boolean;
};

/** The last thing of a screen, clear of the device's bottom edge. */
export const Footer = memo(function Footer({ docked, paddingHorizontal = 20, ...props }: Props) {
  return (
    <CoreView
      {...props}
      paddingHorizontal={paddingHorizontal}
      paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}
      {...(docked && { position: 'absolute', bottom: 0, left: 0, right: 0 })}
    />
  );
});
