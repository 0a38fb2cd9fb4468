const questions = {
  leverage: ['leverage-thirty', 'leverage-ten', 'leverage-three'],
  issuer: ['issuer-protected', 'issuer-all', 'issuer-exchange'],
  holding: ['holding-always', 'holding-year', 'holding-day'],
  loss: ['loss-half', 'loss-none', 'loss-all'],
} as const;

export const computedTexts = {
  'complex-instrument.question.{}': Object.keys(questions),
  'complex-instrument.answer.{}': Object.values(questions).flat(),
  'complex-instrument.name.{}': ['ETF', 'ETC', 'ETN', 'CRYPTO_ETN'],
  'crypto-etn.intro.{}.title': ['declare', 'test', 'think'],
  'crypto-etn.intro.{}.description': ['declare', 'test', 'think'],
};
