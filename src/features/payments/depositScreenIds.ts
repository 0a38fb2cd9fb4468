import { type ModalPresentationOptions, DefaultModalPresentationOptions } from '@/core/layout/layoutModel';
import { ModalWidth } from '@/core/layout/windowThresholds';

export const DepositScreenIds = ['deposit', 'depositResult', 'depositMoveFunds', 'depositMoveFundsSuccess'];
export const DepositBankTransferScreenIds = ['depositBankTransferAddBankAccount', 'depositBankTransfer'];
export const TrueLayerConnectScreenIds = [
  'trueLayerConnectBankAccountAuthorise',
  'trueLayerConnectBankAccountSelectBankAccount',
  'trueLayerConnectBankAccountSuccess',
];

/** On wide windows a card as high as its content. */
export const DepositModalPresentationOptions = {
  ...DefaultModalPresentationOptions,
  then: { type: 'modal', maxWidth: ModalWidth },
} satisfies ModalPresentationOptions;
