/**
 * For steps that share what the customer has said: one flow at a time. Another that begins over it, as from a message, takes its
 * place, and `onEnd` isn't called.
 */
export function createOnlyFlow() {
  let closeRunning: (() => void) | undefined;
  return (close: () => void, onEnd?: () => void) => {
    closeRunning?.();
    closeRunning = close;
    return () => {
      if (closeRunning !== close) return;
      closeRunning = undefined;
      onEnd?.();
    };
  };
}
