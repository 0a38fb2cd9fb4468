import { fireEvent, waitFor } from '@testing-library/react';
import { holdFocusWithin } from './keyboardFocus';

const find = (id: string) => document.getElementById(id)!;
/** Where the key leads; what is left to the browser stays. */
function press(key: string, shiftKey = false) {
  fireEvent.keyDown(document.activeElement!, { key, shiftKey });
  return document.activeElement!.id;
}
const draw = (html: string) => (document.body.innerHTML = html);

test('Tab goes on from a text that scrolls, and begins again after the last button', () => {
  draw('<div id="layer"><button id="close"></button><div id="text" tabindex="-1"></div><button id="next"></button></div><button></button>');
  const release = holdFocusWithin(find('layer') as never, null);
  find('text').focus();
  expect(fireEvent.keyDown(find('text'), { key: 'Tab' })).toBe(true);
  find('next').focus();
  expect(press('Tab')).toBe('close');
  expect(press('Tab', true)).toBe('next');
  release();
});

test('choices are one stop for Tab, and the arrow keys lead from one to the next', () => {
  const radio = (id: string, isChosen = false) => `<button role="radio" id="${id}" aria-checked="${isChosen}"></button>`;
  draw(`<input id="field"><div role="radiogroup">${radio('a')}${radio('b', true)}${radio('c')}</div><button id="next"></button>`);
  find('field').focus();
  expect([press('Tab'), press('ArrowDown'), press('ArrowDown'), press('ArrowUp'), press('Tab'), press('Tab', true)]).toEqual([
    'b',
    'c',
    'c',
    'b',
    'next',
    'b',
  ]);
  expect(press('Tab', true)).toBe('field');
  find('b').focus();
  expect([press('End'), press('Home')]).toEqual(['c', 'a']);
});

test.each([
  ['a menu', '', ['first', 'second', 'first']],
  ['a menu in a low window', '<div id="scrolls"><button>History</button></div>', ['first', 'second', 'first']],
  ['a page to read', '<div id="scrolls">What it costs<button>Next</button></div>', ['dialog', 'dialog', 'dialog']],
  ['a form', '<input>', ['dialog', 'dialog', 'dialog']],
  ['a list to put in order', '<button aria-keyshortcuts="ArrowUp"></button>', ['dialog', 'dialog', 'dialog']],
])('the arrow keys lead through %s only if it is one', (_, field, focused) => {
  draw(
    `<div id="layer"><div id="dialog" role="dialog" tabindex="-1"><button id="first"></button><button id="second"></button>${field}</div></div>`,
  );
  const scroller = document.getElementById('scrolls');
  if (scroller) Object.defineProperty(Object.assign(scroller, { style: 'overflow-y: auto' }), 'scrollHeight', { value: 900 });
  const release = holdFocusWithin(find('layer') as never, null);
  expect([press('ArrowDown'), press('ArrowDown'), press('ArrowUp')]).toEqual(focused);
  release();
});

test('in a calendar, the arrow keys lead from day to day and from week to week', () => {
  draw('<div id="layer">' + Array.from({ length: 21 }, (_, day) => `<button id="${day}"></button>`).join('') + '</div>');
  for (const button of document.querySelectorAll('button')) {
    button.getBoundingClientRect = () => new DOMRect((Number(button.id) % 7) * 40, 0, 40, 40);
  }
  const release = holdFocusWithin(find('layer') as never, null);
  find('9').focus();
  expect([press('ArrowDown'), press('ArrowDown'), press('ArrowLeft'), press('ArrowUp')]).toEqual(['16', '16', '15', '8']);
  release();
});

test('the arrow keys lead back from a long entry of a menu to a short one', () => {
  draw('<div id="layer"><button id="short"></button><button id="long"></button></div>');
  find('short').getBoundingClientRect = () => new DOMRect(0, 0, 40, 20);
  find('long').getBoundingClientRect = () => new DOMRect(0, 20, 120, 20);
  const release = holdFocusWithin(find('layer') as never, null);
  find('long').focus();
  expect(press('ArrowUp')).toBe('short');
  release();
});

test('the focus of what is replaced goes to its place', async () => {
  draw('<div><div id="place"><button id="gone"></button></div></div>');
  find('gone').focus();
  find('place').innerHTML = '<p>Done</p>';
  await waitFor(() => expect(document.activeElement).toBe(find('place')));
});

test('a button that is still at work when its layer closes has the focus again afterwards, also within another layer', async () => {
  draw('<div id="form"><div role="dialog"><button id="send"></button></div></div><div id="question"><button id="yes"></button></div>');
  const releaseForm = holdFocusWithin(find('form') as never, null);
  const send = find('send') as HTMLButtonElement;
  send.focus();
  const releaseQuestion = holdFocusWithin(find('question') as never, send);
  send.disabled = true;
  find('yes').focus();
  find('yes').blur();
  releaseQuestion();
  send.disabled = false;
  await waitFor(() => expect(document.activeElement).toBe(send));
  releaseForm();
});

test.each([
  ['its button', () => find('review')],
  ['Enter in its field', () => document.body],
])('who has opened a form from a page, and a question by %s, is back at the page once both close', (_, getOpener) => {
  draw('<button id="buy"></button><div id="form"><button id="review"></button></div><div id="question"><button id="ok"></button></div>');
  find('buy').focus();
  const releaseForm = holdFocusWithin(find('form') as never, find('buy'));
  find('review').focus();
  const releaseQuestion = holdFocusWithin(find('question') as never, getOpener());
  find('ok').focus();
  releaseForm();
  releaseQuestion();
  expect(document.activeElement).toBe(find('buy'));
});

test('who deletes a row in a form that it opened is back where the row was', () => {
  draw('<div id="list"><div id="section"><button id="row"></button></div></div><div id="form"><button id="delete"></button></div>');
  find('row').focus();
  const release = holdFocusWithin(find('form') as never, find('row'));
  find('delete').focus();
  find('section').remove();
  release();
  expect(document.activeElement).toBe(find('list'));
});
