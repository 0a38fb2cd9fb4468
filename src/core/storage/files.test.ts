import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Time } from '@/core/util/time';
import { FileSystemDirectories, copyFile, deleteFile, readFileAsString, writeFileAsString } from '@/platform/files';
import { downloadFile, getFileExists, getFileSize, getSafeFilename } from './files';

const { cache } = FileSystemDirectories;

test('sizes of files and data URIs', async () => {
  await writeFileAsString(`${cache}a.txt`, 'é!');
  await writeFileAsString(`${cache}b.bin`, 'AAEC', { encoding: 'base64' });
  const sizes = [`${cache}a.txt`, `${cache}b.bin`, `${cache}none`, 'data:;base64,AAAA', 'data:;base64,AA=='].map(getFileSize);
  expect(await Promise.all(sizes)).toEqual([3, 3, 0, 3, 1.5]);
});

test('safe file names', () => {
  expect(getSafeFilename('a%20b:c/d#e')).toBe('a-b-c-d-e');
  expect(() => getSafeFilename('100%')).toThrow(URIError);
});

test('files are copied, read as base64 and deleted', async () => {
  await writeFileAsString(`${cache}from`, 'hello');
  await copyFile({ from: `${cache}from`, to: `${cache}to` });
  await deleteFile(`${cache}from`);
  expect([await getFileExists(`${cache}from`), await readFileAsString(`${cache}to`, { encoding: 'base64' })]).toEqual([false, 'aGVsbG8=']);
});

test('a download leaves the old file when it fails', async () => {
  const server = createServer((request, response) => {
    if (request.url === '/silent') return;
    if (request.url === '/stalled') return void response.writeHead(200).write('S');
    response.statusCode = request.url === '/missing' ? 404 : 200;
    response.end(request.url === '/empty' ? '' : 'Report');
  }).listen(0);
  const host = `http://localhost:${(server.address() as AddressInfo).port}`;
  const target = `${cache}report.pdf`;
  await expect(downloadFile(`${host}/report`, target)).resolves.toEqual({ uri: target });
  await expect(downloadFile(`${host}/missing`, target)).rejects.toThrow('404');
  await expect(downloadFile(`${host}/empty`, target)).rejects.toThrow('empty');
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  for (const [name, time] of [
    ['silent', 25 * Time.SECOND],
    ['stalled', 5 * Time.MINUTE],
  ] as const) {
    await Promise.all([expect(downloadFile(`${host}/${name}`, target)).rejects.toThrow('aborted'), jest.advanceTimersByTimeAsync(time)]);
  }
  jest.useRealTimers();
  expect(await readFileAsString(target)).toBe('Report');
  server.close();
});
