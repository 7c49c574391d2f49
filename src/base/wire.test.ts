import { expect, it } from 'vitest';
import { replyIn } from './wire';

it.each([
  ['{"a":null,"list":[null,{"b":null,"c":0}],"d":""}', { list: [{ c: '0' }], d: '' }],
  ['{"id":101,"ids":[7,"8"],"version":3}', { id: '101', ids: ['7', '8'], version: 3 }],
  ['{"rs":{"rsData":null,"more":null}}', { rs: { rsData: null } }],
  ['{"nextStartIndex":"","list":[]}', { list: [] }],
  ['null', undefined],
])('reads %s', (text, told) => expect(replyIn(text)).toEqual(told));
