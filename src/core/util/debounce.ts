export type DebounceOptions = { wait: number; leading?: boolean; trailing?: boolean };
export type Debounced<Args extends unknown[]> = ((...args: Args) => void) & { cancel: () => void };

/** `leading` calls at once, `trailing` (the default) with the last arguments once it has been quiet for `wait`. */
export function debounce<Args extends unknown[]>(
  callback: (...args: Args) => void,
  { wait, leading = false, trailing = true }: DebounceOptions,
): Debounced<Args> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pending: Args | undefined;
  const debounced = (...args: Args) => {
    const callNow = leading && timer === undefined;
    pending = callNow ? undefined : args;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (trailing && pending) callback(...pending);
    }, wait);
    if (callNow) callback(...args);
  };
  debounced.cancel = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  return debounced;
}
