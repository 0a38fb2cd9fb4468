import { renderHook } from '@testing-library/react';
import { useScreenInitialLoadingAndRetry } from './useScreenInitialLoadingAndRetry';

type Step = [Parameters<typeof useScreenInitialLoadingAndRetry>[0], 'placeholder' | 'retry' | ''];
const none = { screenData: undefined, isLoading: false };
const loading = { screenData: undefined, isLoading: true };
const done = { screenData: [], isLoading: false };

test.each<[string, ...Step[]]>([
  ['what is there already shows at once', [done, ''], [{ screenData: [], isLoading: true }, '']],
  [
    'a load that fails offers another try until there is data',
    [none, 'placeholder'],
    [loading, ''],
    [none, 'retry'],
    [loading, 'retry'],
    [done, ''],
  ],
  ['nothing to load, nothing to offer', [{ ...none, skip: true }, ''], [{ ...none, skip: true }, '']],
  ['another thing starts over', [{ ...loading, key: 1 }, ''], [{ ...none, key: 1 }, 'retry'], [{ ...none, key: 2 }, 'placeholder']],
])('%s', (_name, ...steps) => {
  const { result, rerender } = renderHook(useScreenInitialLoadingAndRetry, { initialProps: steps[0]![0] });
  for (const [props, shown] of steps) {
    rerender(props);
    const { shouldShowRetry, shouldShowInitialLoading } = result.current;
    expect([shouldShowRetry && 'retry', shouldShowInitialLoading && 'placeholder'].filter(Boolean).join()).toBe(shown);
  }
});
