/** What the app sends otherwise. */
import { isPlainObject } from '#base/same';
import type { Request } from './line';
import type { Road } from './road';

/** By the bank's usual names. */
const asks =
  /\/(?:get|retrieve|fetch|list|search|inquir|view|read|check|refresh|pending)|(?:list|listing|details?|info|dates|status|summary|eligibility)(?:V\d)?$/i;
const changes = /add|create|submit|confirm|update|begin|start|book|upload/i;

/** The request that has brought the road to its good end. */
export function deciding({ scenes }: Road): Request | undefined {
  const end = scenes.at(-1);
  return end?.tone === 'positive' ? end.sent.findLast(({ service }) => !asks.test(service)) : undefined;
}

const sentOn = ({ scenes }: Road): readonly Request[] => scenes.flatMap(({ sent }) => sent);

/** Of each service only the first: later ones may be for something else. */
export function brokenRequests(plain: Road, road: Road): readonly string[] {
  const [usual, sent] = [sentOn(plain), sentOn(road)];
  return [...new Set(usual.map(({ service }) => service))].flatMap((service) => {
    const isMeant = (one: Request) => one.service === service;
    const now = sent.find(isMeant);
    if (!now) return [];
    const given = leavesOf(now.body);
    const fields = [...leavesOf(usual.find(isMeant)?.body)];
    const lost = fields.flatMap(([name]) => (given.has(name) ? [] : [name]));
    const invented = fields.flatMap(([name, value]) => {
      const other = given.get(name) ?? value;
      const isSound =
        other === value || isKey.test(value) || (!isNothing.test(other) && isKnown(other, road));
      return isSound ? [] : [`Sends ${service} with ${name} "${other}" in place of "${value}"`];
    });
    return [...(lost.length > 0 ? [`Sends ${service} without ${lost.join(', ')}`] : []), ...invented];
  });
}

const isNothing = /^(?:undefined|null|NaN)$|\[object /;

/** Those of the bank's are new for each visit. */
const isKey = /^[\da-f]{8}-[\da-f-]{27}$/;

/**
 * The bank has said it, or the customer has typed it. A code without figures is the app's own word for what he has
 * chosen.
 */
function isKnown(given: string, { replies, scenes }: Road): boolean {
  const figures = given.replace(/\D/g, '');
  const isTyped = scenes.some(({ move }) => move?.replace(/\D/g, '') === figures);
  return figures === '' || isTyped || JSON.stringify([...replies.values()]).includes(given);
}

/** What is filled in, each as a text, by its path. */
function leavesOf(value: unknown, name = ''): ReadonlyMap<string, string> {
  if (value === undefined || value === null || value === '') return new Map();
  if (!Array.isArray(value) && !isPlainObject(value))
    return new Map([[name, typeof value === 'string' ? value : JSON.stringify(value)]]);
  return new Map(
    Object.entries(value).flatMap(([key, member]) => [...leavesOf(member, name ? `${name}.${key}` : key)]),
  );
}

/** So a second application begins beside the first. */
export function repeatedRequests(plain: Road, other: Road): readonly string[] {
  const count = (road: Road, service: string) => sentOn(road).filter((one) => one.service === service).length;
  const isChange = (service: string) =>
    service === deciding(plain)?.service || (changes.test(service) && !asks.test(service));
  return [...new Set(sentOn(plain).map(({ service }) => service))]
    .filter((service) => isChange(service) && count(other, service) > count(plain, service))
    .map((service) => `Sends ${service} ${count(other, service)} times, and not ${count(plain, service)}`);
}
