import type { ModalPresentation } from '../layoutModel';
import { getModalBox } from './getModalBox';
import { getLayoutModalContentStyle } from './ModalLayer';

const custom = getLayoutModalContentStyle({ type: 'modal', staticHeight: true });
const insets = { top: 40, right: 0, bottom: 20, left: 0 };
test.each<[string, ModalPresentation, number | undefined, object]>([
  [
    'the whole window keeps clear of the bars itself',
    { type: 'full-screen-modal' },
    undefined,
    { width: 1000, height: 700, left: 0, top: 0, insets },
  ],
  [
    'a card stands in the middle of what they leave',
    { type: 'modal', staticHeight: true },
    undefined,
    { width: 420, height: 600, left: 290, top: 60, insets: { top: 0, bottom: 0 } },
  ],
  ['as high as its content', { type: 'modal', maxWidth: 600 }, 200, { width: 600, height: 200, top: 260 }],
  ['but no higher than it may be', { type: 'modal', maxHeight: 300 }, 2000, { height: 300 }],
  ['and as high as that until the content is measured', { type: 'modal', maxHeight: 300 }, undefined, { height: 300 }],
  ['half the window', { type: 'custom', style: { ...custom, width: '50%', maxWidth: '100%' } }, undefined, { width: 500, isValid: true }],
  ['no height at all', { type: 'custom', style: { ...custom, height: 0 } }, undefined, { height: 700, isValid: false }],
])('modals: %s', (_name, presentation, contentHeight, expected) => {
  expect(getModalBox(getLayoutModalContentStyle(presentation), { width: 1000, height: 700 }, insets, contentHeight)).toMatchObject(
    expected,
  );
});
