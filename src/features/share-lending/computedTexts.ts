const clauses = [
  'failure',
  'shortfall',
  'no-compensation',
  'rates',
  'rights',
  'ownership',
  'protection',
  'remaining-risk',
  'dividends',
  'share-of-interest',
  'stopping',
];
const texts = ['risks-overview', 'confirmation'];

export const computedTexts = {
  'label.{}': ['high', 'medium', 'low', 'none', 'unknown'],
  'instruments-list.{}.title': ['most-borrowed', 'most-yielding'],
  'instruments-list.{}.description': ['most-borrowed', 'most-yielding'],
  'share-lending.clause.{}.title': clauses,
  'share-lending.clause.{}.text': clauses,
  'share-lending.step.{}.title': [
    'fully-automatic',
    'no-trading-restrictions',
    'transparency',
    'no-commitments',
    'voting-rights',
    'shorting',
    'dividend-taxation',
    ...texts,
  ],
  'share-lending.step.{}.description': [
    'fully-automatic',
    'no-trading-restrictions',
    'transparency',
    'no-commitments',
    'voting-rights',
    'shorting',
    'dividend-taxation',
  ],
  'share-lending.step.{}.button': texts,
  'share-lending.step.{}.hint': texts,
  'share-lending.step.{}.final-hint': texts,
};
