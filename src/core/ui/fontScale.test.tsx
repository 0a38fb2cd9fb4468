import { render, screen } from '@testing-library/react';
import { CoreButton } from './CoreButton';
import { CoreText } from './CoreText';
import { KeyValueItem } from './KeyValueItem';
import { ListItem } from './ListItem';

let mockScale = 1;
jest.mock('@/platform/fontScale', () => ({
  ...jest.requireActual<object>('@/platform/fontScale'),
  getFontScale: () => mockScale,
  listenToFontScale: () => () => {},
}));

test.each([
  [1, '', ''],
  [2, 'auto', ''],
])('with letters %s times as large words are cut: %j, names: %j', (size, words, names) => {
  mockScale = size;
  render(
    <>
      <CoreText.Heading>Wertpapierhandel</CoreText.Heading>
      <CoreText.Heading plain>Volkswagenwerk</CoreText.Heading>
    </>,
  );
  const getHyphens = (text: string) => getComputedStyle(screen.getByText(text)).getPropertyValue('hyphens');
  expect([getHyphens('Wertpapierhandel'), getHyphens('Volkswagenwerk')]).toEqual([words, names]);
});

test.each([
  [1, 'row', '52px'],
  [1.25, 'row', '58px'],
  [1.5, 'column', '64px'],
  [2, 'column', '76px'],
])('with letters %s times as large, values stand with their titles in a %s, and a button is %s high', (size, direction, height) => {
  mockScale = size;
  render(
    <>
      <ListItem.Master title="Currency" rightText="Pound" />
      <KeyValueItem.HorizontalV2 keyText="Price" valueText="£5" />
      <CoreButton.Primary text="Buy" onPress={() => {}} />
    </>,
  );
  const getDirection = (one: string, other: string) => {
    let around = screen.getByText(one).parentElement;
    while (around && !around.contains(screen.getByText(other))) around = around.parentElement;
    return getComputedStyle(around!).flexDirection || 'column';
  };
  expect([getDirection('Currency', 'Pound'), getDirection('Price', '£5')]).toEqual([direction, direction]);
  expect(getComputedStyle(screen.getByRole('button')).height).toBe(height);
});
