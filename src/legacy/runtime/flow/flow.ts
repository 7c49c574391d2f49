import { KT } from '../../record/record';
import { appController } from './app-controller';

declare module '../../record/added-later' {
  interface AddedLater {
    /** A page family was left while its confirmation showed. Its first page goes back to the start, then. */
    ConfirmPageCheck?: boolean;
  }
  interface CommonMethods {
    confirmationPageCheck: typeof confirmationPageCheck;
  }
}

/** Runs before a new confirmation: one that was left open no longer counts. */
function confirmationPageCheck(): void {
  KT.ConfirmPageCheck = false;
}

export const record = { ConfirmPageCheck: false, commonMethods: { confirmationPageCheck } };

export const globals = { CS: { AppController: appController } };
