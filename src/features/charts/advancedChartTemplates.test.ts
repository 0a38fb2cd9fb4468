import { setUpSession } from '@/store/testing';
import { onDeleteTemplate, onSaveTemplate } from './advancedChartTemplates';

const session = setUpSession();

test('a template whose answer was lost is told as what it is: saved, or removed', async () => {
  const template = { name: 'Mine', type: 'INDICATORS', content: '["MA"]' } as const;
  const page = { setTemplateSaveResult: jest.fn(), setTemplateDeleteResult: jest.fn() };
  const path = '/rest/v4/chart-preferences/templates';
  const done = ['INDICATORS', { ok: true, data: { name: 'Mine' } }];
  await session.service.control('lose-answer', { path, status: 504 });
  await onSaveTemplate({ type: 'saveTemplate', data: template }, { current: page as never });
  expect(page.setTemplateSaveResult).toHaveBeenCalledWith(...done);
  await onDeleteTemplate({ type: 'deleteTemplate', data: template }, { current: page as never });
  expect(page.setTemplateDeleteResult).toHaveBeenCalledWith(...done);
  await session.service.control('lose-answer', { path });
});
