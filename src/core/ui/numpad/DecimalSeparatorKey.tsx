import { type Ref, useImperativeHandle } from 'react';
import { useNumberDecimalSeparator } from '@/core/l10n/formatterHooks';
import { CoreText } from '../CoreText';

/** What the key in the numpad's lower left corner sends. */
export type CustomKeyHandle = { getValue: () => string };

export function DecimalSeparatorKey({ ref }: { ref?: Ref<CustomKeyHandle> }) {
  const separator = useNumberDecimalSeparator();
  useImperativeHandle(ref, () => ({ getValue: () => separator }), [separator]);
  return (
    <CoreText.Master allowFontScaling={false} fontSize={40} lineHeight={40} weight={400}>
      {separator}
    </CoreText.Master>
  );
}
