import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import type { MarginKey } from '../CoreView';

type Props = Pick<CoreButtonProps, 'onPress' | 'loading' | 'disabled' | 'testID' | 'hitSlop' | 'aria-label' | MarginKey> & {
  containerSize?: number;
};

/** Closes, cancels or removes the row that it stands in. */
export const ItemCloseButton = ({ containerSize = 32, ...props }: Props) => (
  <CoreButton.Icon
    hug
    icon="actions-utilities-circle-close"
    iconSize={24}
    height={containerSize}
    aria-label={useTranslate()('Accessibility.close')}
    {...props}
  />
);
