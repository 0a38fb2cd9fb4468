/** What the history of an Invest, ISA or pension account leads on to, within the same stack. */
export const EquityHistoryScreenIds = [
  'empty',
  'equityHistory',
  'instrumentHistoryRecordDetails',
  'cardTransactionDetails',
  'cardsCashbackDetails',
] as const;

export const CryptoHistoryScreenIds = ['empty', 'cryptoHistory', 'cryptoHistoryRecordDetails'] as const;
