import koffi from 'koffi';
import { systemClock } from '../systemClock';
import { noSystemInput, type SystemInput, watchForeground } from '../systemInput';

/** Calls Objective-C through its one function, which takes another form for each kind of answer. */
function connectObjectiveC() {
  const runtime = koffi.load('/usr/lib/libobjc.A.dylib');
  const getClass = runtime.func('void *objc_getClass(const char *name)');
  const getSelector = runtime.func('void *sel_registerName(const char *name)');
  const ask = (answer: string) => {
    const send = runtime.func('objc_msgSend', answer, ['void *', 'void *']);
    return (receiver: unknown, message: string) => send(receiver, getSelector(message));
  };
  return { getClass, askObject: ask('void *'), askNumber: ask('int'), askText: ask('str') };
}

/** Synthetic input takes a permission that the user would have to give; the pages do without. */
export function createMacInput(): SystemInput {
  const { getClass, askObject, askNumber, askText } = connectObjectiveC();
  const foregroundApplication = () => {
    const workspace = askObject(getClass('NSWorkspace'), 'sharedWorkspace');
    const application = askObject(workspace, 'frontmostApplication');
    if (!application) return undefined;
    return {
      processId: askNumber(application, 'processIdentifier'),
      name: askText(askObject(application, 'localizedName'), 'UTF8String') ?? '',
    };
  };
  return {
    ...noSystemInput,
    foregroundApplication,
    onForegroundChange: watchForeground(systemClock, foregroundApplication),
  };
}
