import { expect, it, vi } from 'vitest';
import { deleteCookieWithDomain } from './cookies';

it('removes a cookie wherever it may have been set', () => {
  window.happyDOM.setURL('https://a.b.example/x/y');
  const written: string[] = [];
  vi.spyOn(document, 'cookie', 'set').mockImplementation((cookie) => void written.push(cookie));
  deleteCookieWithDomain('loggedIn');
  const hosts = ['', ' domain=a.b.example;', ' domain=b.example;', ' domain=example;'];
  const places = ['/', '/x', '/x/y'].flatMap((path) => hosts.map((host) => `${host} path=${path}`));
  expect(written).toEqual(places.map((place) => `loggedIn=; expires=Thu, 01-Jan-1970 00:00:00 UTC;${place}`));
});
