import { Component } from '@angular/core';

/** The transactions of the current card. */
@Component({ selector: 'transactions-widget', template: '' })
export class TransactionsWidget {}
