import type * as phone from './fileDialogs';

/** The browser asks by itself. A question before it would also use up the press, without which no dialog opens. */
export const needsCameraPermission = false;

const signs = ['pointerdown', 'keydown', 'change'] as const;

/**
 * Nobody hears of a dialog that the browser didn't open, nor, in older ones, of one that was closed. Whoever presses something on the page
 * has none before them.
 */
export const awaitDialog: typeof phone.awaitDialog = async (answer) => {
  let stop = () => {};
  const isGone = new Promise<undefined>((resolve) => {
    const hear = (event: Event) => {
      stop();
      // Of a file that was chosen, which may still be read.
      if (event.type !== 'change') resolve(undefined);
    };
    signs.forEach((sign) => window.addEventListener(sign, hear, true));
    stop = () => signs.forEach((sign) => window.removeEventListener(sign, hear, true));
  });
  try {
    return await Promise.race([answer, isGone]);
  } finally {
    stop();
  }
};
