/*
 * Renders tags into a DOM and checks how presets merge with given props and how a list marks and
 * reports its tags.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Tag } from './Tag';
import { TagsHorizontalList } from './TagsHorizontalList';

test('a property that is undefined leaves the preset its own', () => {
  // The explicit undefined must not erase the arrow of the preset, while the given height of 38
  // does replace its 40.
  render(<Tag.LargeArrow text="Value" height={38} testID="tag" rightIcon={undefined} />);
  expect(getComputedStyle(screen.getByTestId('tag')).height).toBe('38px');
  expect(screen.getByTestId('tag').querySelector('svg')).toBeTruthy();
});

test('a list tells which tag is selected and which is pressed', () => {
  const onTagPress = jest.fn();
  const ownPress = jest.fn();
  const tags = ['GBP', 'EUR'].map((id) => ({ id, props: { text: id, onPress: ownPress } }));
  const { rerender } = render(<TagsHorizontalList tags={tags} selectedTagId="EUR" onTagPress={onTagPress} testID="currencies" />);
  expect(screen.getByRole('button', { pressed: true }).textContent).toBe('EUR');
  fireEvent.click(screen.getByTestId('currencies-0-tag-component-GBP'));
  expect(onTagPress).toHaveBeenCalledWith(tags[0]);
  // Without onTagPress the list still sets onPress after the tag's own props, to undefined, so
  // ownPress stays uncalled.
  rerender(<TagsHorizontalList tags={tags} selectedTagId="EUR" />);
  fireEvent.click(screen.getByTestId('selected-1-tag-component-EUR'));
  expect(ownPress).not.toHaveBeenCalled();
});
