/*
 * Checks how the key is grouped for reading and how the address for authenticator apps is built.
 */
import { render, screen } from '@testing-library/react';
import { SecretKey, buildOtpauthUri } from './SecretKey';

// The last group may be short: ten characters give 4, 4 and 2. An empty key gives no group.
test.each([
  ['K7QMX2RTVN4H6PLW', ['K7QM', 'X2RT', 'VN4H', '6PLW']],
  ['K7QMX2RTVN', ['K7QM', 'X2RT', 'VN']],
  ['', []],
])('the key %s is read off in fours', (secret, groups) => {
  render(<SecretKey secret={secret} />);
  expect(screen.queryAllByText(/./).map(({ textContent }) => textContent)).toEqual(groups);
});

test('authenticator apps read the customer, the key and who asks for it', () => {
  expect(buildOtpauthUri('gina b@example.com', 'K7QM')).toBe('otpauth://totp/gina%20b@example.com?secret=K7QM&issuer=Zelvio');
});
