import { buyShares } from './buyShares';
import { freezeCard, orderCard, readCardNumber } from './cards';
import { cfds } from './cfds';
import { createPie } from './createPie';
import { crypto } from './crypto';
import { deposit } from './deposit';
import type { Hand } from './hand';
import { passcode } from './lock';
import { mainTabs } from './mainTabs';
import { payOut } from './payOut';
import { photographDocument } from './photographDocument';
import { pieMoneyOut } from './pieMoneyOut';
import { pieOrderCancelled } from './pieOrderCancelled';

/** What is played in a browser, on an Android phone and on an iPhone. */
export const everywhere: Record<string, (hand: Hand) => Promise<void>> = {
  buyShares,
  crypto,
  cfds,
  deposit,
  pieMoneyOut,
  pieOrderCancelled,
  createPie,
  orderCard,
  freezeCard,
  readCardNumber,
  mainTabs,
  passcode,
  payOut,
  photographDocument,
};
