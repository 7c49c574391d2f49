/*
 * Checks which notice an order gets, then the sheet inside a small host that plays the order's
 * page. The host owns the notice: the sheet only emits that it wants to close, the host clears the
 * notice, and the changed input closes the sheet. Both ways out run in one test, so the second
 * builds on the call counts of the first.
 */
import { Component } from '@angular/core';
import { expect, it, vi } from 'vitest';
import { AppService } from '#core/app/app-service';
import { show, startApp } from '#core/testing/screen';
import { TestBed } from '@angular/core/testing';
import type { VcStatus } from './special-assessments';
import content from './texts/vc-status.en.json';
import { VcStatusSheet } from './vc-status-sheet';
import { type VcNotice, type VcProduct, vcValidationCheck } from './vc-validation';

const { VcValidation: texts } = content;

// Rows that leave out both keys expect no notice, as the missing arguments are undefined too.
it.each<[VcProduct, 'BUY' | 'SELL', VcStatus | undefined, (keyof typeof texts)?, (keyof typeof texts)?]>([
  ['ebrokerage', 'BUY', 'P', 'Txt_SC_B1_Header', 'Txt_SC_Pending'],
  ['ebonds', 'BUY', 'E', 'Txt_SC_B1_Header', 'Txt_SC_Expired'],
  ['others', 'BUY', 'D', 'Txt_SC_B1_Header', 'Txt_SC_Disputed'],
  ['ebrokerage', 'BUY', 'Y', 'Txt_SC_B2_Header', 'Txt_SC_Shares'],
  ['ebonds', 'BUY', 'Y', 'Txt_SC_B2_Header', 'Txt_SC_Bonds'],
  ['others', 'BUY', 'Y', 'Txt_SC_B2_Header', 'Txt_SC_Others'],
  ['others', 'BUY', 'N'],
  ['ebrokerage', 'BUY', undefined],
  ['ebrokerage', 'SELL', 'Y'],
])('tells who orders %s to %s with the status %s: %s, %s', (product, type, status, scHeader, scText) => {
  const notice = vcValidationCheck(product, type, status);
  expect([notice?.scHeader, notice?.scText]).toEqual([scHeader, scText]);
});

@Component({
  imports: [VcStatusSheet],
  template: `
    <retail-vc-validation
      [showVcStatusDrawer]="notice"
      (closeVcValidationPopUp)="notice = undefined"
      (proceedNextEmitter)="goOn()"
    />
  `,
})
class OrderScreen {
  notice?: VcNotice = vcValidationCheck('ebrokerage', 'BUY', 'P');
  readonly goOn = vi.fn();
}

it('lets the investor go on with his order, or leads him to the assessment', async () => {
  startApp();
  const leave = vi.spyOn(TestBed.inject(AppService), 'navigateWithDeeplink').mockReturnValue();
  const screen = await show(OrderScreen);
  const { componentInstance: order, nativeElement } = screen;
  const element = nativeElement as HTMLElement;
  // The sheet draws nothing before its texts have come, and a press until then would find no
  // button.
  await vi.waitFor(() => expect(element.textContent).toContain(texts.Txt_SC_Pending));
  const press = async (text: string) => {
    // Without a matching button nothing is clicked, and the expectations that follow fail instead.
    [...element.querySelectorAll('button')].find((one) => one.textContent?.trim() === text)?.click();
    await screen.whenStable();
  };
  await press(texts.Btn_SC_Proceed);
  expect([order.notice, order.goOn.mock.calls.length, leave.mock.calls.length]).toEqual([undefined, 1, 0]);
  order.notice = vcValidationCheck('ebrokerage', 'BUY', 'Y');
  // The notice was set outside any template event, so the host is marked by hand for the sheet to
  // get it.
  screen.changeDetectorRef.markForCheck();
  await screen.whenStable();
  await press(texts.Btn_SC_Review);
  // goOn stays at its one earlier call, for leaving to the assessment doesn't continue the order.
  expect([order.notice, order.goOn.mock.calls.length, leave.mock.calls]).toEqual([
    undefined,
    1,
    [['LUMORA_SPECIALCARE']],
  ]);
});
