import { Predicates } from './predicates';

test.each([
  ['email', 'ada.marlowe+1@mail.example.com', true],
  ['email', ' ada@example.com ', true],
  ['email', 'ada@example', false],
  ['email', 'ada@ex ample.com', false],
  ['email', 'ada@@example.com', false],
  ['email', 'ada@example..com', false],
  ['name', 'Zoë O’Neill-Ávila', true],
  ['name', 'Ольга', true],
  ['name', '李小龙', true],
  ['name', 'Conor O´Neill–Gal·la', true],
  ['name', 'علی\u200Cرضا', true],
  ['name', '<b>', false],
  ['name', '--', false],
  ['hasNoEmojis', '12 Harbour Lane #3*', true],
  ['hasNoEmojis', 'Home 🏠', false],
  ['isNumeric', '0123', true],
  ['isNumeric', '', false],
] as const)('%s: "%s" is %s', (name, text, expected) => {
  expect(Predicates[name](text)).toBe(expected);
});
