import { Fragment } from 'react';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';

type Fact = readonly [name: string, value: string | undefined];

/** One below the other, with lines between. */
export function Facts({ facts, ...box }: Pick<CoreViewProps, 'marginTop'> & { facts: readonly (Fact | false | undefined)[] }) {
  return (
    <CoreView {...box}>
      {facts
        .filter((fact) => !!fact)
        .map(([name, value], index) => (
          <Fragment key={name}>
            {index > 0 && <HorizontalSeparator />}
            <KeyValueItem.HorizontalV2 keyText={name} valueText={value} loadingValue={value === undefined} minHeight={48} />
          </Fragment>
        ))}
    </CoreView>
  );
}
