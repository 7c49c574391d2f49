/** Values that outlast the page as JSON. */
import { local } from '#base/storage';
import { commonLogger } from './log';

/** What can't be read counts as nothing. */
export function readStored(key: string): unknown {
  try {
    return JSON.parse(local.getItem(key) ?? 'null');
  } catch (error) {
    commonLogger(`${key} can't be read: ${String(error)}`);
    return null;
  }
}

/** Reads a record into a map, as its keys are user ids, and some of these are names that every object has. */
export function readStoredRecord(key: string): Map<string, unknown> {
  const value = readStored(key);
  return new Map(typeof value === 'object' && value ? Object.entries(value) : []);
}

export const store = (key: string, value: unknown): void =>
  local.setItem(key, JSON.stringify(value instanceof Map ? Object.fromEntries(value) : value));
