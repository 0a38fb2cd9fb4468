/*
 * Draws the menu in which customers apply, delete and save their named templates, with one list
 * for each of the two types. Nothing is stored here: fetches, saves and deletes go out through
 * `tell`, and `set` brings the lists back into `templates`. The list, the question before a
 * delete, the name form and the failure notice all open at `opener`, which the returned `open`
 * sets.
 */
import type { AdvancedChartCalls, AdvancedChartTemplate, AdvancedChartTemplateType, ChartPageEvent } from '../chartProtocol';
import { create } from './elements';
import type { Menus } from './menus';

const types = {
  DRAWING: { title: 'drawings', save: 'saveTemplate' },
  INDICATORS: { title: 'indicators', save: 'saveIndicators' },
};
const typeNames = ['DRAWING', 'INDICATORS'] as const;

type Means = {
  menus: Menus;
  text: (name: string) => string;
  tell: (event: ChartPageEvent) => void;
  /** What is on display, and comes back to `apply` as it was stored. */
  read: (type: AdvancedChartTemplateType) => unknown;
  apply: (type: AdvancedChartTemplateType, stored: unknown) => void;
};

/** Drawings and indicators that customers keep by name, for any chart. */
export function createTemplates({ menus, text, tell, read, apply }: Means) {
  // A type without an entry is still unanswered; an empty list is an answer, so it shows no
  // `missing` line and asks for nothing.
  const templates: Partial<Record<AdvancedChartTemplateType, readonly AdvancedChartTemplate[]>> = {};
  let opener: HTMLElement | undefined;
  const request = (type: AdvancedChartTemplateType) => tell({ type: 'getTemplates', data: { type } });

  // Redraws pass false. Otherwise, when the drawings arrive first, `set` would redraw and ask a
  // second time for the indicators that are already on their way.
  function open(asksAgain = true): void {
    const menu = menus.open(opener);
    for (const type of typeNames) {
      const { title, save } = types[type];
      create('div', menu, { className: 'title', textContent: text(title) });
      if (!templates[type]) {
        create('div', menu, { className: 'title', textContent: text('missing') });
        if (asksAgain) request(type);
      }
      for (const { name, content } of templates[type] ?? []) {
        const row = create('div', menu, { className: 'row' });
        create('button', row, { textContent: name, onclick: () => choose(type, content) });
        const remove = create('button', row, { textContent: '×', onclick: () => askToDelete(type, name) });
        remove.setAttribute('aria-label', `${text('deleteTemplate')} ${name}`);
      }
      create('button', menu, { className: 'save', textContent: `${text(save)} …`, onclick: () => askName(type) });
    }
  }

  function choose(type: AdvancedChartTemplateType, content: string): void {
    menus.close();
    let stored: unknown;
    try {
      stored = JSON.parse(content);
    } catch {
      // Content that doesn't parse leaves the chart as it is; the menu has closed already.
      return;
    }
    apply(type, stored);
  }

  /** There is no way back, and its sign stands right beside its name. */
  function askToDelete(type: AdvancedChartTemplateType, name: string): void {
    create('button', menus.open(opener), {
      textContent: `${text('deleteTemplate')} “${name}”`,
      onclick() {
        tell({ type: 'deleteTemplate', data: { name, type } });
        open(false);
      },
    });
  }

  function askName(type: AdvancedChartTemplateType): void {
    const form = create('form', menus.open(opener));
    // The form has no button, so Enter in its only field submits it, and the browser holds back an
    // empty name.
    const input = create('input', form, { placeholder: text(types[type].save), required: true, maxLength: 40 });
    form.onsubmit = (event) => {
      event.preventDefault();
      // What is on display is read now, not when the form opened, and goes out as a string, since
      // `choose` parses it.
      tell({ type: 'saveTemplate', data: { name: input.value, type, content: JSON.stringify(read(type)) } });
      menus.close();
    };
    input.focus();
  }

  return {
    open(from: HTMLElement): void {
      opener = from;
      open();
    },
    request: () => typeNames.forEach(request),
    set({ type, result }: AdvancedChartCalls['setTemplates']): void {
      if (!result.ok) return;
      templates[type] = result.data;
      // Only the list has `.save` buttons here, so an answer that arrives while a name is being
      // typed doesn't replace the form.
      if (menus.isOpen('.save')) open(false);
    },
    showResult({ type, result }: AdvancedChartCalls['setTemplateSaveResult']): void {
      if (result.ok) return request(type);
      // The app has told of the limit.
      if (result.error.name === 'MaxTemplatesLimitReached') return;
      create('div', menus.open(opener), { className: 'title', textContent: text('templateFailed') }).setAttribute('role', 'alert');
    },
  };
}
