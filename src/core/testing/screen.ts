/** What the tests of screens and services stand on: a started app in front of a bank that answers from a table. */
import type { Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { vi } from 'vitest';
import { globals, members } from '#bridge/operations';
import { recordPhone } from '#bridge/testing/phone';
import { makeServiceConfig } from '#core/app/service-config';
import { ServiceConfigService } from '#core/calls/service-config';
import { AnimationService } from '#core/routing/animation-service';

export interface World {
  /** Data that services and form flows answer, by "module/service"; an error is a refusal with its message as code. */
  readonly services?: Readonly<Record<string, unknown>>;
}

/** Where the bank is, and how the phone is reached. */
export function connect(): void {
  const config = makeServiceConfig({ ruleVersion: 'V2', thick: 'true', developerMode: null, apiServer: '' });
  TestBed.inject(ServiceConfigService).setServiceConfig(config);
  for (const [entry, operation] of Object.entries({ ...globals, nativePlugin: members }))
    vi.stubGlobal(entry, operation);
}

/** Starts what screens expect to find. Says afterwards what the bank and the phone were asked, and the routes taken. */
export function startApp({ services = {} }: World = {}) {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  connect();
  const phone = recordPhone();
  const calls: { readonly name: string; readonly body: unknown }[] = [];
  vi.stubGlobal('fetch', (address: string, { body }: RequestInit) => {
    const [module = '', service = ''] = address.split('/').slice(-2);
    if (service.endsWith('.json')) return Promise.resolve(Response.json({}));
    const name = `${module}/${service.replace('.jws', '')}`;
    const isForm = body instanceof URLSearchParams;
    calls.push({ name, body: isForm ? Object.fromEntries(body) : (JSON.parse(body as string) as unknown) });
    const data = services[name.replace(/\?.*/, '')];
    return Promise.resolve(Response.json(isForm ? formReplyOf(data) : { rs: replyOf(data) }));
  });
  const route = vi.spyOn(TestBed.inject(AnimationService), 'routingService').mockReturnValue();
  return { calls, phone, route };
}

const replyOf = (data: unknown) =>
  data instanceof Error
    ? { success: false, errorData: { code: data.message } }
    : { success: true, rsData: data };

const formReplyOf = (data: unknown) =>
  data instanceof Error
    ? { status: 'error', errorCode: data.message }
    : { status: 'success', ...(data as object) };

export async function show<Screen>(screen: Type<Screen>): Promise<ComponentFixture<Screen>> {
  const fixture = TestBed.createComponent(screen);
  fixture.autoDetectChanges();
  await fixture.whenStable();
  return fixture;
}
