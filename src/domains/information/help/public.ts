/** Where customers chat with whoever looks after them, or else with the bank's service. The key is "CHATTERMS". */
export const chat = 'help/chat-with-us-tnc-100';
