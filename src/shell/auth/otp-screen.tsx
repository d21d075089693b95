/*
 * Asks for the e-mail address while none is pending, then for the code; an emptied address leads
 * back to the first step.
 */
import { useState } from 'react';
import { services } from '@/services';
import { useGuide } from '@/voice/guide/use-guide';
import { CodeStep } from './code-step';
import { EmailStep } from './email-step';

export function OtpScreen() {
  useGuide('otp');
  const [email, setEmail] = useState(() => services.auth.pendingEmail());
  if (email === '') return <EmailStep onSent={setEmail} />;
  return <CodeStep email={email} onChangeEmail={() => setEmail('')} />;
}
