/*
 * Lets a developer set a delay and a chance of failure for each API call by name. The choices are
 * read from local storage once, live in state while the content is open, and are written back when
 * it unmounts. Until then a press changes nothing in storage.
 */
import { useEffect, useRef, useState } from 'react';
import { getApiCallNames } from '@/core/api/declareApiCall';
import type { EndpointDevOptions } from '@/core/api/endpointDevOptions';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** Each press takes the next. */
const steps = { delayMs: [0, 500, 2000, 10_000], errorChance: [0, 25, 50, 100] };
/**
 * With delayMs, 500 is at index 1 and gives 2000, while 10_000 at index 3 gives (3 + 1) % 4 = 0
 * and so starts over at 0. A stored value that isn't among the steps has index -1 and leads to the
 * first step.
 */
const getNext = (values: readonly number[], value: number) => values[(values.indexOf(value) + 1) % values.length] ?? 0;

export function RequestOptionsFlyoutContent() {
  const [configs, setConfigs] = useState<Readonly<Record<string, EndpointDevOptions>>>(() =>
    Object.fromEntries((appLocalStorage.get('featureAppDevOptions').requests ?? []).map(({ name, ...options }) => [name, options])),
  );
  // The clean-up below belongs to the first render and would see only the configs of that time.
  // The ref hands it those of the last.
  const latest = useRef(configs);
  latest.current = configs;
  useEffect(
    () => () => {
      // Back from a record by name to the stored list. A call that was never touched has no entry,
      // but one that was pressed round to 0 keeps its own.
      const requests = Object.entries(latest.current).map(([name, options]) => ({ name, ...options }));
      void appLocalStorage.update('featureAppDevOptions', ({ value }) => void (value.requests = requests));
    },
    [],
  );
  return (
    <CoreView padding={20} gap={12}>
      {getApiCallNames().map((name) => {
        // A default for display only: it gets into configs with the first press, together with the
        // option that changed.
        const options = configs[name] ?? { delayMs: 0, errorChance: 0 };
        const change = (option: keyof typeof steps) => () =>
          setConfigs({ ...configs, [name]: { ...options, [option]: getNext(steps[option], options[option]) } });
        return (
          <CoreView key={name} flexDirection="row" alignItems="center" gap={8}>
            <CoreText.DescriptionLight flex={1} numberOfLines={1}>
              {name}
            </CoreText.DescriptionLight>
            <CoreButton.SecondaryTiny text={`${options.delayMs} ms`} onPress={change('delayMs')} />
            <CoreButton.SecondaryTiny text={`${options.errorChance} % fail`} onPress={change('errorChance')} />
          </CoreView>
        );
      })}
    </CoreView>
  );
}
