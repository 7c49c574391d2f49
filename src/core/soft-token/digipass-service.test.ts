import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { session } from '#base/session';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';
import { Activation } from './activation';
import { DigipassService } from './digipass-service';

const refusal = new CallFailure(200, '{"errorCode":"E7","errorMsg":"Sorry"}');
const prepared = { activationMessage2: 'message' };

let preliminaryCall: Subject<unknown>;
let heard: string[];
let digipass: DigipassService;
let store: AppStore;
const complete = vi.fn();
const step = vi.fn();
const performAutoResync = vi.fn();

beforeEach(() => {
  complete.mockReset().mockReturnValue({ run: () => of({ kind: 'done' }) });
  step.mockReset().mockReturnValue(of({ status: 'error' }));
  performAutoResync.mockReset().mockReturnValue(of(undefined));
  const prepare = () => (preliminaryCall = new Subject());
  TestBed.configureTestingModule({
    providers: [
      { provide: Activation, useValue: { begin: () => of({}), prepare, complete } },
      { provide: AppController, useValue: { step } },
      { provide: BridgeService, useValue: { performAutoResync } },
    ],
  });
  store = TestBed.inject(AppStore);
  digipass = TestBed.inject(DigipassService);
  heard = [];
  digipass.digipassAlert.subscribe(({ serviceName, serviceStatus, data }) =>
    heard.push([serviceName, serviceStatus, data].join(' ').trim()),
  );
  digipass.initiateRegisterCall();
});

const enterCode = () => digipass.registerUnlockCode('135790');
const callSucceeds = () => preliminaryCall.next(prepared);
const callFails = () => preliminaryCall.error(refusal);

it.each([
  ['the call', callSucceeds, enterCode],
  ['the customer', enterCode, callSucceeds],
])('registers the unlock code once both are ready, %s first', (_, first, second) => {
  first();
  expect(complete).not.toHaveBeenCalled();
  second();
  expect(complete).toHaveBeenCalledExactlyOnceWith(prepared, '135790');
  expect(heard).toEqual(['MFAUpdate success', 'primaryCallCompleted  false', 'registeredPin success']);
  expect(store.getCustStore('digipass.DpMultiDive')).toBe('NYYY');
});

it('registers nothing after a failed call, and tells why once there is a code', () => {
  callFails();
  expect(heard.splice(0)).toEqual(['MFAUpdate success', 'primaryCallCompleted  true']);
  enterCode();
  expect(heard).toEqual(['primaryCallCompleted  false', 'registeredPin error Sorry']);
  expect(complete).not.toHaveBeenCalled();
});

it('tells at once that the call has failed when the code waits for it', () => {
  store.addCustStore('digipassErrorContents', { E7: 'Try again tomorrow' });
  enterCode();
  callFails();
  expect(heard.slice(-2)).toEqual(['primaryCallCompleted  true', 'registeredPin error Try again tomorrow']);
});

it.each([
  ['the call fails', callFails],
  ['the session ends', () => session.end({ reason: 'endedByBank', by: 'container' })],
])('drops the unlock code when %s', (_, end) => {
  enterCode();
  end();
  callSucceeds();
  expect(digipass['registration'].pin).toBeUndefined();
  expect(complete).not.toHaveBeenCalled();
});

it('tells that the phone or the bank has not taken the code', () => {
  complete.mockReturnValue({ run: () => of({ kind: 'refused', why: refusal }) });
  enterCode();
  callSucceeds();
  expect(heard.at(-1)).toBe('registeredPin error Sorry');
});

it('starts each registration afresh, whatever became of the one before', () => {
  const before = preliminaryCall;
  enterCode();
  digipass.initiateRegisterCall();
  before.next(prepared);
  callSucceeds();
  expect(complete).not.toHaveBeenCalled();
  enterCode();
  expect(complete).toHaveBeenCalledOnce();
});

it.each([
  ['success', true, ['digipassSync success']],
  ['failure', false, []],
])('sets the clock by the bank: %s', (status, isSet, events) => {
  heard = [];
  step.mockReturnValue(of({ status, serverTime: '1700000000' }));
  const said = vi.fn();
  digipass.SyncResyncRequest().subscribe(said);
  expect(said).toHaveBeenCalledExactlyOnceWith(isSet);
  expect(performAutoResync.mock.calls).toEqual(isSet ? [['1700000000']] : []);
  expect(heard).toEqual(events);
});

it('fetches the texts of errors until it has them', () => {
  step.mockClear().mockReturnValueOnce(of({ status: 'error' }));
  step.mockReturnValueOnce(of({ status: 'success', content: { E7: 'Sorry' } }));
  for (let time = 0; time < 3; time++) digipass.addDigipassErrorJsonInAppStore();
  expect(step).toHaveBeenCalledTimes(2);
  expect(store.getCustStore('digipassErrorContents')).toEqual({ E7: 'Sorry' });
});
