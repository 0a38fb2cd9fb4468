import type { Network } from './network';

/** A test id, a label or a whole text. Of several that are there, the last is meant: it lies above the others. */
export type Name = string | RegExp;

type Place = { x: number; y: number };

/** Who presses where they have just pressed something else first sees what has come there: gives how long that takes them. */
export function createEye(): (place: Place) => number {
  let last: Place | undefined;
  return (place) => {
    // A wide button also stands beside its middle.
    const isSame = last && Math.abs(place.x - last.x) < 110 && Math.abs(place.y - last.y) < 60;
    last = place;
    return isSame ? 1400 : 0;
  };
}

/** All that a customer does in a browser as on a phone: a journey that needs no more is played on both. */
export type Hand = {
  /** Once it is there, and no sooner than anybody means it. `within` tells it from others of that name. */
  press: (what: Name, within?: Name) => Promise<void>;
  /** In place of what stands in the field. */
  type: (field: Name, text: string) => Promise<void>;
  see: (what: Name) => Promise<void>;
  /** Waits until nothing of that name is there. */
  seeNoMore: (what: Name) => Promise<void>;
  read: (what: Name) => Promise<string>;
  goBack: () => Promise<void>;
  logIn: (email?: string) => Promise<void>;
  /** Says that it's them, when the app asks for their face or finger. */
  confirmIdentity: () => Promise<void>;
  /** Chooses a photo of whatever paper the app asks for. */
  photographDocument: () => Promise<void>;
  /** The app is ended and started again. What it has stored is still there. */
  startAnew: () => Promise<void>;
  takePicture: (name: string) => Promise<void>;
  /** Between the app and the service: nothing goes wrong there unless the journey says so. */
  network: Network;
};
